/*
 * Holds the tuning values for how people move, and lets developers pass a set of them on as JSON
 * through the clipboard. CopyMovementConfig fills a MovementConfig from the options and writes it
 * out; PasteMovementConfig reads one and writes its values back. Both walk MovementConfig.Members,
 * which pairs each field with the option of the same name, so a field added there is copied and
 * pasted without further code. The numbers given here are the starting values, which hold until
 * the panel or a paste changes them.
 */
using System.ComponentModel;
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

/// How people walk, jump and fall. Seconds, world units, units per second and degrees per second.
public sealed partial class DebugOptions
{
    /// <summary>
    /// Without an Increment attribute one press changes a float by 0.1, so this goes from 15 to
    /// 15.1.
    /// </summary>
    [Category("Movement"), Sort(0), DisplayName("Move Speed")]
    public float StickmanMoveSpeed { get; set; } = 15;

    /// <summary>
    /// 720 degrees per second are two full turns. The step of 10 is there because 0.1 would be too
    /// fine for a number of this size.
    /// </summary>
    [Category("Movement"), Sort(1), DisplayName("Rotation Speed"), Increment(10)]
    public float StickmanRotationSpeed { get; set; } = 720;

    /// <summary>
    /// One end of a range whose other end is the Max option below. The two are set independently,
    /// so when raising this one keep it at or under the Max; the same goes for the other Min and
    /// Max pairs.
    /// </summary>
    [Category("Movement"), Sort(2), DisplayName("Portal Jump Min")]
    public float PortalJumpHeightMin { get; set; } = 0.9f;

    [Category("Movement"), Sort(3), DisplayName("Portal Jump Max")]
    public float PortalJumpHeightMax { get; set; } = 1.3f;

    [Category("Movement"), Sort(4), DisplayName("Death Jump Min")]
    public float DeathJumpHeightMin { get; set; } = 6;

    [Category("Movement"), Sort(5), DisplayName("Death Jump Max")]
    public float DeathJumpHeightMax { get; set; } = 9;

    /// <summary>
    /// Durations of well under a second need a finer step than the usual 0.1: here one press is
    /// 0.01, from 0.5 to 0.51, while 0.1 would already be a fifth of the whole.
    /// </summary>
    [Category("Movement"), Sort(6), DisplayName("Slot Walk Duration"), Increment(0.01)]
    public float SlotWalkDuration { get; set; } = 0.5f;

    [Category("Movement"), Sort(7), DisplayName("Slot→Target Walk Duration"), Increment(0.01)]
    public float SlotToTargetWalkDuration { get; set; } = 0.1f;

    [Category("Movement"), Sort(8), DisplayName("Slot→Target Jump Min")]
    public float SlotToTargetJumpMin { get; set; } = 6;

    [Category("Movement"), Sort(9), DisplayName("Slot→Target Jump Max")]
    public float SlotToTargetJumpMax { get; set; } = 9;

    [Category("Movement"), Sort(10), DisplayName("Fall Target Y Offset")]
    public float FallTargetYOffset { get; set; } = -2.5f;

    /// <summary>
    /// Together with the Max this spans -0.6 to 0.6, centred on 0, so offsets lean to neither side
    /// as long as both ends are moved alike.
    /// </summary>
    [Category("Movement"), Sort(11), DisplayName("Random Offset Min")]
    public float RandomOffsetMin { get; set; } = -0.6f;

    [Category("Movement"), Sort(12), DisplayName("Random Offset Max")]
    public float RandomOffsetMax { get; set; } = 0.6f;

    [Category("Movement"), Sort(13), DisplayName("Portal Jump Duration Min"), Increment(0.01)]
    public float PortalJumpDurationMin { get; set; } = 0.3f;

    [Category("Movement"), Sort(14), DisplayName("Portal Jump Duration Max"), Increment(0.01)]
    public float PortalJumpDurationMax { get; set; } = 0.36f;

    [Category("Movement"), Sort(15), DisplayName("Slot→Target Jump Duration Min"), Increment(0.01)]
    public float SlotToTargetJumpDurationMin { get; set; } = 0.4f;

    [Category("Movement"), Sort(16), DisplayName("Slot→Target Jump Duration Max"), Increment(0.01)]
    public float SlotToTargetJumpDurationMax { get; set; } = 0.8f;

    [Category("Movement"), Sort(17), DisplayName("Target Fall Duration"), Increment(0.01)]
    public float TargetFallDuration { get; set; } = 0.4f;

    [Category("Movement"), Sort(18), DisplayName("Death Jump Duration Min"), Increment(0.01)]
    public float DeathJumpDurationMin { get; set; } = 0.7f;

    /// <summary>
    /// This and the next three share place 19. The sort then falls back on the metadata token,
    /// which keeps them in the order they are declared in.
    /// </summary>
    [Category("Movement"), Sort(19), DisplayName("Death Jump Duration Max"), Increment(0.01)]
    public float DeathJumpDurationMax { get; set; } = 0.8f;

    [Category("Movement"), Sort(19), DisplayName("Death Spread Min")]
    public float DeathSpreadMin { get; set; } = -2;

    [Category("Movement"), Sort(19), DisplayName("Death Spread Max")]
    public float DeathSpreadMax { get; set; } = 2;

    [Category("Movement"), Sort(19), DisplayName("Death Stagger Delay"), Increment(0.01)]
    public float DeathStaggerDelay { get; set; } = 0.05f;

    [Category("Movement"), Sort(20), DisplayName("Slot→Target Walk Stop Distance")]
    public float SlotToTargetWalkStopDistance { get; set; } = 8;

    [Category("Movement"), Sort(21), DisplayName("Stickman Scale-In Duration"), Increment(0.01)]
    public float StickmanScaleInDuration { get; set; } = 0.1f;

    [Category("Movement"), Sort(22), DisplayName("Stagger Delay"), Increment(0.01)]
    public float StaggerDelay { get; set; } = 0.055f;

    [Category("Movement"), Sort(23), DisplayName("Target Spawn Y Offset")]
    public float TargetSpawnYOffset { get; set; } = 2;

    /// <summary>
    /// Writes the current values to the log and changes nothing, since the game reads the options
    /// at each use. The invariant culture keeps the decimal point a point on every machine. The
    /// panel shows the line as its news after the press.
    /// </summary>
    [Category("Movement"), Sort(24)]
    public void ApplyMovementSettings() => Log.Info(string.Create(CultureInfo.InvariantCulture,
        $"[Movement] Settings applied: Speed={StickmanMoveSpeed}, Rotation={StickmanRotationSpeed}, "
        + $"PortalJump={PortalJumpHeightMin}-{PortalJumpHeightMax}, PortalJumpDur={PortalJumpDurationMin}-{PortalJumpDurationMax}, "
        + $"DeathJump={DeathJumpHeightMin}-{DeathJumpHeightMax}, DeathJumpDur={DeathJumpDurationMin}-{DeathJumpDurationMax}, "
        + $"SlotToTargetJumpDur={SlotToTargetJumpDurationMin}-{SlotToTargetJumpDurationMax}, TargetFallDur={TargetFallDuration}, "
        + $"WalkStopDist={SlotToTargetWalkStopDistance}, ScaleIn={StickmanScaleInDuration}, SpawnYOffset={TargetSpawnYOffset}"));

    /// <summary>
    /// The text goes to the log as well as the clipboard, so it can still be picked up there once
    /// the clipboard holds something else.
    /// </summary>
    [Category("Movement"), Sort(25)]
    public void CopyMovementConfig()
    {
        // Starts with all fields at 0 and is then filled by reflection. It has to be a class:
        // SetValue on a struct would change a boxed copy and leave this variable as it was.
        var config = new MovementConfig();
        foreach (var (field, option) in MovementConfig.Members)
            field.SetValue(config, option.GetValue(this));

        string text = JsonConvert.SerializeObject(config, Formatting.Indented);
        Platform.Current.Clipboard.Text = text;
        Log.Info($"[Movement] Config copied to clipboard:\n{text}");
    }

    [Category("Movement"), Sort(26)]
    public void PasteMovementConfig()
    {
        string text = Platform.Current.Clipboard.Text;
        // Leaves before parsing, so the options stay as they are and the developer reads the
        // reason in the panel.
        if (string.IsNullOrEmpty(text))
        {
            Log.Warning("[Movement] Clipboard is empty");
            return;
        }

        try
        {
            // Everything is parsed before the first option is written, so malformed text changes
            // nothing. The text null yields no object and is turned into a JsonException, to end
            // in the same catch. The text should hold every field: one that is left out stays 0 in
            // the config, and that 0 is written to its option. Values go straight to the
            // properties, without the rounding that DebugOption.Number does.
            var config = JsonConvert.DeserializeObject<MovementConfig>(text) ?? throw new JsonException("It holds no values.");
            foreach (var (field, option) in MovementConfig.Members)
                option.SetValue(this, field.GetValue(config));

            Log.Info("[Movement] Config pasted from clipboard");
        }
        catch (JsonException e)
        {
            // JsonException is the base of Json.NET's reading and serialising errors, so wrong
            // syntax and a word where a number belongs both end here. Other exceptions pass on to
            // whoever pressed the button.
            Log.Error($"[Movement] Failed to parse config: {e.Message}");
        }
    }

    /// What developers send each other. Each value bears the name of its option.
    public sealed class MovementConfig
    {
        /// <summary>
        /// The field names are the keys in the JSON and also the names by which options are found.
        /// Renaming one means renaming its option too, and text copied under the old name no longer
        /// fills it.
        /// </summary>
        public float StickmanMoveSpeed;
        public float StickmanRotationSpeed;
        public float PortalJumpHeightMin;
        public float PortalJumpHeightMax;
        public float DeathJumpHeightMin;
        public float DeathJumpHeightMax;
        public float SlotWalkDuration;
        public float SlotToTargetWalkDuration;
        public float SlotToTargetJumpMin;
        public float SlotToTargetJumpMax;
        public float FallTargetYOffset;
        public float RandomOffsetMin;
        public float RandomOffsetMax;
        public float PortalJumpDurationMin;
        public float PortalJumpDurationMax;
        public float SlotToTargetJumpDurationMin;
        public float SlotToTargetJumpDurationMax;
        public float TargetFallDuration;
        public float DeathJumpDurationMin;
        public float DeathJumpDurationMax;
        public float DeathSpreadMin;
        public float DeathSpreadMax;
        public float DeathStaggerDelay;
        public float SlotToTargetWalkStopDistance;
        public float StickmanScaleInDuration;
        public float TargetSpawnYOffset;

        /// <summary>
        /// GetFields returns the public fields only, so this property doesn't list itself. A field
        /// without an option of the same name would give a null here, and copying or pasting would
        /// then fail on it; the types have to agree as well, as the values pass unconverted.
        /// </summary>
        internal static IEnumerable<(FieldInfo Field, PropertyInfo Option)> Members =>
            typeof(MovementConfig).GetFields().Select(static member => (member, typeof(DebugOptions).GetProperty(member.Name)!));
    }
}
