/*
 * Serves a SocialServer over HTTP on the loopback address. Start builds the host and sends each
 * request to Answer, which obeys the server's Mood before it looks at the path. A WebSocket
 * request for the chat path goes on to Chat, which checks the caller and then serves the socket.
 * Everything else is read as text, answered by SocialServer.Answer and written back as JSON. The
 * state lives in the SocialServer passed in, so this class keeps none between requests.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Scurry.SocialServer;

/// Puts the server on the network.
public static class SocialWeb
{
    private static readonly TimeSpan _pause = TimeSpan.FromSeconds(20);

    /// Port 0 takes a free one; Urls of the result tells which.
    public static async Task<WebApplication> Start(SocialServer server, int port = 0)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.UseUrls($"http://127.0.0.1:{port}");
        var web = builder.Build();
        // Has to come before Run: without it IsWebSocketRequest stays false and Answer would treat
        // a chat handshake as a plain request.
        web.UseWebSockets();
        web.Run(context => Answer(server, context));
        await web.StartAsync();
        return web;
    }

    private static async Task Answer(SocialServer server, HttpContext context)
    {
        if (server.Mood == Mood.HangingUp)
        {
            context.Abort();
            return;
        }

        // A client that gives up ends the wait early with an exception, so nothing is answered
        // then.
        if (server.Mood == Mood.Slow)
            await Task.Delay(_pause, context.RequestAborted);

        if (context.Request.Path == ChatRooms.Path && context.WebSockets.IsWebSocketRequest)
        {
            await Chat(server, context);
            return;
        }

        using var reader = new StreamReader(context.Request.Body);
        var headers = context.Request.Headers;
        var reply = server.Answer(context.Request.Path, headers["GameID"], headers.Authorization, await reader.ReadToEndAsync());
        context.Response.StatusCode = (int)reply.Status;
        context.Response.ContentType = "application/json; charset=utf-8";
        await context.Response.WriteAsync(reply.Text);
    }

    private static async Task Chat(SocialServer server, HttpContext context)
    {
        string? socialId = context.Request.Query["social_id"];
        // Checked before the socket is accepted, because a status code can't be sent once the
        // connection has been upgraded.
        if (!server.Chat.Admits(socialId, context.Request.Query["token"], context.Request.Headers.Authorization))
        {
            context.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return;
        }

        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        await server.Chat.Serve(socket, socialId!);
    }
}
