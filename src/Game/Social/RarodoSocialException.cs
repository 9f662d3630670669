using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

public abstract class RarodoSocialException(string message, Exception? inner = null) : Exception(message, inner);

/// There was no answer, or a refusal: code, status and body are there when the server gave a reason.
public sealed class SocialRequestException : RarodoSocialException
{
    public SocialRequestException(string message)
        : base(message)
    {
    }

    public SocialRequestException(FinishedRequest refused)
        : this(refused, TournamentErrorResponse.Read(refused.Text))
    {
    }

    private SocialRequestException(FinishedRequest refused, TournamentErrorResponse reason)
        : base(reason.Message ?? "") => (ErrorCode, HttpStatus, Body) = (reason.ErrorCode, refused.ResponseCode, refused.Text);

    public long ErrorCode { get; }

    public long HttpStatus { get; }

    public string? Body { get; }

    public string MessageWithCode => HttpStatus == 0 ? Message : $"Error {ErrorCode}: {Message}";
}

/// Something about teams failed. Code, status and body are there when the server gave a reason.
public sealed class TeamOperationException(string message, Exception? inner = null) : RarodoSocialException(message, inner)
{
    internal TeamOperationException(SocialRequestException refused)
        : this(refused.Message) => (ErrorCode, HttpStatus, Body) = (refused.ErrorCode, refused.HttpStatus, refused.Body);

    public long ErrorCode { get; }

    public long HttpStatus { get; }

    public string? Body { get; }
}

/// The chat could not be reached.
public sealed class ConnectionException(string message, Exception? inner = null) : RarodoSocialException(message, inner);

public sealed class ChatOperationException(string message, Exception? inner = null) : RarodoSocialException(message, inner);
