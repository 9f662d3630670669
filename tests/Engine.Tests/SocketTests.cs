/*
 * Checks that a web socket's messages arrive on the game's main thread, both from a real server on
 * this machine and from a LocalSocket pair. Greet plays the server and Talk the game: Talk
 * connects through Web.Connect, gathers what it hears in _heard and answers the close. Waiting
 * code goes on while the test steps the loop, so the test must keep stepping until Talk is done.
 */
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;

namespace Scurry.Engine.Tests;

public sealed class SocketTests : TestGame
{
    private readonly List<string> _heard = [];
    private readonly int _mainThread = Environment.CurrentManagedThreadId;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatAServerSaysIsHeardOnTheMainThread(bool isLocal)
    {
        using var server = new HttpListener();
        int port = FreePort();
        if (isLocal)
        {
            // Takes the place of the real connection: the game gets one end of the pair and Greet
            // the other, with the name from the single header.
            Platform.Sockets = (_, headers, _) =>
            {
                var (client, other) = LocalSocket.Pair();
                Greet(other, headers.Single().Value).Forget();
                return Task.FromResult<WebSocket>(client);
            };
        }
        else
        {
            server.Prefixes.Add($"http://localhost:{port}/");
            server.Start();
            // Serves from the thread pool, since the test's own thread is busy stepping the loop.
            Task.Run(async () =>
            {
                var request = await server.GetContextAsync();
                var socket = await request.AcceptWebSocketAsync(null);
                await Greet(socket.WebSocket, request.Request.Headers["X-Name"]!);
            }).Forget();
        }

        var talk = Talk($"ws://localhost:{port}/");
        // Gives up after 500 rounds instead of hanging. Only the real network needs time to pass
        // between steps.
        for (int i = 0; i < 500 && !talk.IsCompleted; i++)
        {
            Loop.Step(0.1f);
            if (!isLocal)
                Thread.Sleep(10);
        }

        Assert.True(talk.IsCompletedSuccessfully, talk.Exception?.ToString());
        Assert.Equal(["Hello ", "Mia", "NormalClosure"], _heard);
    }

    [Fact]
    public void WhoStopsListeningGivesUpTheConnection()
    {
        var (client, server) = LocalSocket.Pair();
        using var patience = new CancellationTokenSource();
        var waiting = client.ReceiveAsync(new byte[8], patience.Token);
        // Both ends wait when one is cancelled. The cancelled end must tear down the connection,
        // so that the other fails instead of waiting on.
        var deserted = server.ReceiveAsync(new byte[8], default);
        patience.Cancel();
        Loop.Step(0.1f);
        Loop.Step(0.1f);

        Assert.True(waiting.IsCanceled);
        Assert.IsType<WebSocketException>(deserted.Exception?.InnerException);
        Assert.Equal((WebSocketState.Aborted, WebSocketState.Aborted), (client.State, server.State));
    }

    private static int FreePort()
    {
        // Port 0 lets the system choose a free one. The probe lets go of it on return, so that the
        // server can take it.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private static async Task Greet(WebSocket socket, string name)
    {
        await socket.SendAsync(Encoding.UTF8.GetBytes($"Hello {name}"), WebSocketMessageType.Text, true, default);
        // Waits for the other side's close, which Talk sends last.
        await socket.CloseAsync(WebSocketCloseStatus.NormalClosure, null, default);
    }

    private async Task Talk(string address)
    {
        using var socket = await Web.Connect(address, [("X-Name", "Mia")]);
        // Shorter than the greeting on purpose: the 9 bytes of "Hello Mia" come as 6 and 3, "Hello
        // " and "Mia".
        var buffer = new byte[6];
        while (await socket.ReceiveAsync(buffer, default) is { MessageType: not WebSocketMessageType.Close } part)
        {
            // A failure here ends up in the task, which the test looks at when Talk has ended.
            Assert.Equal(_mainThread, Environment.CurrentManagedThreadId);
            _heard.Add(Encoding.UTF8.GetString(buffer, 0, part.Count));
        }

        _heard.Add($"{socket.CloseStatus}");
        await socket.CloseAsync(WebSocketCloseStatus.NormalClosure, null, default);
    }
}
