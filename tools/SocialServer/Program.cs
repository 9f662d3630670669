/*
 * Starts the social server on a port from the command line or the usual one, prints the settings
 * the game needs, and then reads words from the console that change the server's mood. It returns
 * 1 if the port is taken and 0 after quit.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.Extensions.Hosting;
using Scurry.SocialServer;

const int usualPort = 5080;
int port = args.Length == 0 ? usualPort : int.Parse(args[0]);
var server = new SocialServer();
WebApplication web;
try
{
    web = await SocialWeb.Start(server, port);
}
catch (IOException)
{
    Console.Error.WriteLine($"Port {port} is in use. Perhaps the social services run already; to take another port, name it.");
    return 1;
}

// Disposes of the web server on each way out from here; web itself was assigned inside the try and
// can't be declared with using.
await using var end = web;

// Ctrl+C ends the web server only, while this waits for the next word.
web.Lifetime.ApplicationStopping.Register(static () => Environment.Exit(0));
// Single throws unless the server listens at exactly one address.
string host = web.Urls.Single();
Console.WriteLine($$"""
    The social services are at {{host}}. For the game's settings.json:

    {
      "development_hosts": { "social": "{{host}}", "chat": "{{host.Replace("http", "ws")}}" },
      "game_id": "{{server.GameId}}",
      "game_secret": "{{server.Secret}}"
    }

    Say {{string.Join(", ", Enum.GetNames<Mood>())}} to change the server's mood, and quit to end it.
    """);

while (true)
{
    string? line = Console.ReadLine();
    if (line == "quit")
        return 0;

    // Started in the background, where nobody can say anything.
    if (line == null)
    {
        await web.WaitForShutdownAsync();
        return 0;
    }

    // Case doesn't matter, so slow sets Slow; the assignment inside the text is what changes the
    // mood.
    if (Enum.TryParse(line, ignoreCase: true, out Mood mood))
        Console.WriteLine($"The server is {server.Mood = mood}.");
    else
        Console.WriteLine("Pardon?");
}
