/*
 * Runs a team chat in the console, with the game's own social client and without its graphics.
 * Three flows work side by side: a thread reads the keyboard into a queue, Talk takes lines from
 * it and sends them, and the main loop steps the game until Talk calls Quit. Join has to succeed
 * before anything is said; it starts the social client and finds or creates the shared team. Chat
 * events are printed by Show and Complain, and Complain can cancel the request that Talk is
 * waiting for.
 */
using System.Collections.Concurrent;
using Newtonsoft.Json;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial;
using Scurry.Game.RarodoSocial.Chat;

const string team = "Chatterboxes";
string name = args.ElementAtOrDefault(0) ?? "Mia";
string host = args.ElementAtOrDefault(1) ?? "http://127.0.0.1:5080";

// Everybody keeps a folder, and with it the same name on the server.
var data = new DataFolder(Path.Combine(Path.GetTempPath(), "scurry-chat", Path.GetFileName(name)));
data.WriteText(BackendSettings.FileName, JsonConvert.SerializeObject(new
{
    development_hosts = new { social = host, chat = host },
    game_id = "scurry",
    game_secret = "squirrel",
}));
using var loop = new GameLoop(new Platform { Data = data, Assets = new Assets(data.Path), Settings = new KeyValueStore(data) }, Environment.TickCount);
// Written by the reading thread and emptied by Talk, hence the concurrent queue. A null marks the
// end of the input.
var typed = new ConcurrentQueue<string?>();
// Shared by Talk, which sets a new one for each line, and Complain, which cancels it.
var request = new CancellationTokenSource();

// Whatever goes wrong is told in the chat.
RarodoLog.Level = RarodoLogLevel.Prod;
// In the background, because a thread stuck in ReadLine would otherwise keep the process alive
// after the loop has ended.
new Thread(ReadWords) { IsBackground = true }.Start();
// Not awaited, since the loop below has to run while Talk is still going.
Talk().Forget();
while (!loop.QuitRequested)
{
    // The step of 0.02 seconds matches the sleep of 20 milliseconds, so game time keeps roughly to
    // real time. Change both together.
    loop.Step(0.02f);
    Thread.Sleep(20);
}

void ReadWords()
{
    string? line;
    // The final null is queued as well, so that Talk ends at the end of the input just as it does
    // on an empty line.
    do
        typed.Enqueue(line = Console.ReadLine());
    while (line != null);
}

async Task Talk()
{
    await RarodoCore.Start();
    if (await Join() is not { } chat)
    {
        Console.WriteLine($"There is no chat at {host}. Start the server with: dotnet run --project tools/SocialServer");
        loop.Quit();
        return;
    }

    // The listeners are set before the history is awaited, so that events raised meanwhile are
    // shown too.
    chat.OnNewMessage.Listen(Show);
    chat.OnMessageUpdate.Listen(Show);
    chat.OnChatError.Listen(Complain);
    (await chat.GetHistoryAsync()).ForEach(Show);
    Console.WriteLine($"You are {name}. Say something, or: /ask 3, /help ID, /give 2 coins, /claim ID. An empty line ends it.");
    while (true)
    {
        await Wait.Until(() => !typed.IsEmpty);
        if (!typed.TryDequeue(out string? line) || string.IsNullOrEmpty(line))
            break;

        string[] words = line.Split(' ');
        string about = words.ElementAtOrDefault(1) ?? "";
        // A word that isn't a number gives 0, and the text stays in about for commands that take
        // an ID. "/give 2 coins" yields number 2 and the third word "coins".
        _ = int.TryParse(about, out int number);
        // A cancelled source stays cancelled, so each line needs a new one or a single refusal
        // would stop all later requests.
        request = new CancellationTokenSource();
        try
        {
            // Anything that isn't a known command is sent whole as a message, even if it begins
            // with a slash.
            await (words[0] switch
            {
                "/ask" => chat.RequestHelpAsync(number, request.Token),
                "/help" => chat.SendHelpAsync(about, request.Token),
                "/give" => chat.GrantRewardAsync(number, words.ElementAtOrDefault(2), request.Token),
                "/claim" => chat.ClaimRewardAsync(about, request.Token),
                _ => chat.SendTextMessageAsync(line, request.Token),
            });
        }
        catch (OperationCanceledException)
        {
            // Refused.
        }
    }

    loop.Quit();
}

/// A refused request would wait for its acknowledgement in vain, and complain again.
void Complain(string title, string text)
{
    // Holds until Talk reads the next line and replaces the source, so further complaints about a
    // refused request stay quiet.
    if (request.IsCancellationRequested)
        return;

    Console.WriteLine($"{title}: {text}");
    if (title == "Request Denied")
        request.Cancel();
}

async Task<TeamChatManager?> Join()
{
    var social = Social.Instance;
    bool? isStarted = null;
    // Both listeners are set before Init, so that neither outcome can be missed. isStarted stays
    // null until one of them fires, and the wait below depends on that.
    using var started = social.OnInitializeCallback.Listen(() => isStarted = true);
    using var failed = social.OnInitializeFailedCallback.Listen(() => isStarted = false);
    social.Init(new SocialConfig(RarodoEnvironment.Development));
    await Wait.Until(() => isStarted != null);
    if (isStarted == false)
        return null;

    var player = social.GetPlayer();
    player.playerName = name;
    social.UpdatePlayer(player, null, null, null);
    // An empty id means no team yet. JoinOthers is tried only then, and a team is created only if
    // it finds none.
    if (await TeamManager.GetMyTeamId() == "" && !await JoinOthers())
    {
        try
        {
            await TeamManager.CreateTeam(team, 1, "", TeamType.OPEN, 0, 50);
        }
        catch (TeamOperationException)
        {
            // Somebody was faster.
            await JoinOthers();
        }
    }

    return await TeamChatManager.GetCurrentTeamChatAsync();
}

static async Task<bool> JoinOthers()
{
    // The server's search also returns names that merely contain the text, so the exact one is
    // picked out here. If there is none, nothing is joined and the result is false.
    var known = (await TeamManager.Search(team)).Find(static found => found.name == team);
    await (known?.JoinAsync() ?? Task.CompletedTask);
    return known != null;
}

static void Show(ChatMessage message) => Console.WriteLine($"{message.Sender?.name}: " + message switch
{
    TextMessage text => text.Text,
    HelpMessage help => $"Can you help me? I have {help.Received} of {help.Max}. ({help.ID})",
    RewardMessage reward => $"I have {reward.RewardId} for {reward.MaxReceiver} of you, and {reward.Receivers.Count} took it. ({reward.ID})",
    JoinAcceptMessage => "(joined the team)",
    _ => $"{message.Type}",
});
