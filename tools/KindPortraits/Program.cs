using Scurry.Game.Events.WeeklyQuest;
using Scurry.KindPortraits;

// Takes the pictures that announce new things, from the things themselves:
//   dotnet run --project tools/KindPortraits -c Release
// Run it at the top of the game's sources when a kind has changed its look.
string folder = Path.Combine("assets", "Pictures");
if (!Directory.Exists(folder))
{
    Console.Error.WriteLine("Run this at the top of the game's sources.");
    return 2;
}

foreach (var sitter in Sitter.All)
    File.WriteAllBytes(Path.Combine(folder, $"kind-{sitter.Name}.png"), Studio.Portray(sitter));

File.WriteAllBytes(Path.Combine(folder, "person-jump.png"), Studio.Portray(Pose.Jump, after: 0.2f));
File.WriteAllBytes(Path.Combine(folder, "person-idle.png"), Studio.Portray(Pose.Idle, after: 0.2f));
File.WriteAllBytes(Path.Combine(folder, "ufo.png"), Studio.PortrayUfo());

File.WriteAllBytes(Path.Combine(folder, "chip.png"), Studio.Portray(static () => new Chip()));

for (int stage = 0; stage < 4; stage++)
    File.WriteAllBytes(Path.Combine(folder, $"{ToyChest.PictureOf(stage)}.png"), Studio.Portray(() => new ToyChest(stage)));

return 0;
