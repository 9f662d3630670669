using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Analytics;

/// What others do with what they hear.
public enum PartnerKind
{
    /// Finds out which advert brought the player here.
    Attribution,

    /// Looks for more players like this one.
    AppEvents,

    /// Keeps books for the publisher.
    Publishing,

    /// Draws the curves.
    Analytics,
}

/// Somebody outside the game who is told what happens in it.
public interface IPartner
{
    PartnerKind Kind { get; }

    void Track(string what, IReadOnlyDictionary<string, string> values);

    /// What it calls the player, as soon as it knows. Empty if it has no name for them.
    Task<string> GetPlayerId() => Task.FromResult("");
}

/// All of them. As long as there is no real one, notes in the log stand in, unless providers.json
/// leaves some out: { "partners": { "absent": ["Attribution"] } }
public static class Partners
{
    private static readonly PerGame<List<IPartner>> _all = new(static () =>
        [.. Enum.GetValues<PartnerKind>().Except(Providers.Part<PartnerSettings>("partners").Absent).Select(static kind => new LocalPartner(kind))]);

    public static bool Has(PartnerKind kind) => _all.Value.Exists(partner => partner.Kind == kind);

    /// A real one takes the place of the notes.
    public static void Add(IPartner partner)
    {
        RarodoLog.Log("Adapters", partner.GetType().Name);
        _all.Value.RemoveAll(other => other is LocalPartner && other.Kind == partner.Kind);
        _all.Value.Add(partner);
    }

    public static Task<string> GetPlayerId(PartnerKind kind) => _all.Value.Find(partner => partner.Kind == kind)?.GetPlayerId() ?? Task.FromResult("");

    public static void Tell(PartnerKind kind, string what, params IEnumerable<KeyValuePair<string, string>> values)
    {
        var told = new OrderedDictionary<string, string>(values);
        foreach (var partner in _all.Value.Where(partner => partner.Kind == kind))
        {
            try
            {
                partner.Track(what, told);
            }
            catch (Exception e)
            {
                Log.Error(e, $"{kind} did not take {what}");
            }
        }
    }

    private sealed class PartnerSettings
    {
        public List<PartnerKind> Absent { get; set; } = [];
    }

    private sealed class LocalPartner(PartnerKind kind) : IPartner
    {
        public PartnerKind Kind => kind;

        public Task<string> GetPlayerId() => Task.FromResult(RarodoCore.Instance?.userId ?? "");

        public void Track(string what, IReadOnlyDictionary<string, string> values) =>
            RarodoLog.Log(kind.ToString().ToUpperInvariant(), $"{what} {string.Join(", ", values.Select(static entry => $"{entry.Key}={entry.Value}"))}".TrimEnd());
    }
}
