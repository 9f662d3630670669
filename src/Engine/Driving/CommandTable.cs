using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Scurry.Engine;

/// The words of scripts: `loop.Commands.Add("level", "ID", (driver, words) => Play(words.Text(0)))`.
/// A command that cannot do what it is asked throws a ScriptException that says why.
public sealed class CommandTable
{
    public readonly record struct Command(string Name, string Arguments, Action<Driver, ScriptWords> Run);

    private readonly Dictionary<string, Command> _commands = [];

    public IEnumerable<Command> All => _commands.Values.OrderBy(command => command.Name, StringComparer.Ordinal);

    public void Add(string name, string arguments, Action<Driver, ScriptWords> run) =>
        _commands[name] = new Command(name, arguments, run);

    internal bool Find(string name, [MaybeNullWhen(false)] out Command command) => _commands.TryGetValue(name, out command);
}

/// What follows a command on its line.
public readonly struct ScriptWords(string[] words)
{
    public int Count => words.Length;

    public string Text(int index) =>
        index < words.Length ? words[index] : throw new ScriptException("Something is missing at the end of the line.");

    public float Number(int index) =>
        float.TryParse(Text(index), NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
            ? number
            : throw new ScriptException($"\"{words[index]}\" is not a number.");
}

public sealed class ScriptException(string message) : Exception(message);
