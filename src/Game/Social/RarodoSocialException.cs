namespace Scurry.Game.RarodoSocial;

public abstract class RarodoSocialException(string message, Exception? inner = null) : Exception(message, inner);

/// Something about teams failed. Code, status and body are there when the server gave a reason.
public sealed class TeamOperationException(string message, Exception? inner = null) : RarodoSocialException(message, inner)
{
    public TeamOperationException(string message, long errorCode, long httpStatus, string body)
        : this(message) => (ErrorCode, HttpStatus, Body) = (errorCode, httpStatus, body);

    public long ErrorCode { get; }

    public long HttpStatus { get; }

    public string? Body { get; }
}

/// The chat could not be reached.
public sealed class ConnectionException(string message, Exception? inner = null) : RarodoSocialException(message, inner);

public sealed class ChatOperationException(string message, Exception? inner = null) : RarodoSocialException(message, inner);
