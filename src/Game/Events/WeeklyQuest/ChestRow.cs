/*
 * Stands one chest per stage in a row centred on 540 and moves a dancer to the chest of the chosen
 * stage. The constructor derives the size from the number of stages and sets claimed chests open
 * at once, but the dancer gets its place from the first Show. Later calls of Show animate the
 * change, and Open plays the lids of chests claimed in the meantime. Chest and stage share an
 * index, so Open needs a list at least as long as the constructor's.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;
using static Scurry.Game.Events.WeeklyQuest.WeeklyEventStorageData;

namespace Scurry.Game.Events.WeeklyQuest;

/// The chests of all stages on their cloud. Somebody dances on the one whose quests are shown.
internal sealed class ChestRow
{
    private const float Ground = 580;
    private const float Spacing = 253;
    private const float ShownScale = 1.04f;
    private const float OtherScale = 0.84f;
    private const float HopSeconds = 0.35f;
    private const float LidSeconds = 0.5f;

    private static readonly ColorType[] _dancers = [ColorType.Yellow, ColorType.Pink, ColorType.Green, ColorType.LightBlue];

    private readonly ToyChest[] _chests;
    private readonly Figure _dancer;
    private readonly float _size;
    /// <summary>
    /// While this is -1, Show sets scale and place without animation, as there is no earlier chest
    /// to come from.
    /// </summary>
    private int _shown = -1;

    public ChestRow(IReadOnlyList<StageProgress> stages)
    {
        // Chests shrink with their spacing: five stages stand 200 apart, so the factor is 200 /
        // 253, about 0.79.
        _size = SpacingOf(stages.Count) / Spacing;
        Stage.PutCloud(540, 660, 2.2f);
        _chests = [.. Enumerable.Range(0, stages.Count).Select(i => Stage.Put(new ToyChest(i), Stage.At(PlaceOf(i, stages.Count), Ground, 0.4f), OtherScale * _size))];
        foreach (var chest in _chests)
            chest.LocalRotation = Turn.Degrees(34, 0, 0);

        _dancer = Stage.PutFigure(ColorType.Pink, default, 0.44f, Pose.Jump, leans: true);
        for (int i = 0; i < stages.Count; i++)
            _chests[i].IsOpen = stages[i].StageRewardsClaimed;
    }

    public Stage Stage { get; } = new(pixelsPerUnit: 190, far: 0x58d8f5, near: 0x6f8cff);

    /// From the left. More than four stand closer together.
    public static float PlaceOf(int stage, int count) => 540 + (stage - (count - 1) / 2f) * SpacingOf(count);

    public void Show(int stage)
    {
        if (stage == _shown)
            return;

        for (int i = 0; i < _chests.Length; i++)
            Tween.Scale(_chests[i], _size * (i == stage ? ShownScale : OtherScale), _shown < 0 ? 0 : HopSeconds, Ease.OutBack);

        // On the lid or in the open chest, below the time that is left.
        var place = Stage.At(PlaceOf(stage, _chests.Length), 406 + 180 * (1 - _size), 3);
        // Colours repeat after the fourth stage: index 4 is yellow again.
        _dancer.Colour = Palette.Of(_dancers[stage % _dancers.Length]);
        if (_shown < 0)
            _dancer.Position = place;
        else
            Tween.MoveAlong(_dancer, [(_dancer.Position + place) / 2 + new Vector3(0, 0, 0.9f), place], HopSeconds, Ease.InOutSine);

        _shown = stage;
    }

    /// Those that the player has opened since.
    public void Open(IReadOnlyList<StageProgress> stages)
    {
        for (int i = 0; i < _chests.Length; i++)
        {
            // The check of IsOpen keeps a lid from playing again when the same list comes twice.
            if (stages[i].StageRewardsClaimed && !_chests[i].IsOpen)
                _chests[i].Open(LidSeconds);
        }
    }

    /// <summary>
    /// Keeps the row within 1000: five chests get 200 each and stand from 140 to 940, while three
    /// keep the full 253.
    /// </summary>
    private static float SpacingOf(int count) => MathF.Min(Spacing, 1000f / count);
}
