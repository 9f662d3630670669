using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Where a level's parts go, so that board, slots and targets fill the screen between the two bars. The board is as
/// wide as it can be; the rest takes what it leaves. Heights are design pixels, counted downwards.
public sealed class LevelLayout
{
    private const float Top = 158;
    private const float Bottom = 1680;
    private const float Side = 16;
    private const float ReceiverSide = 40;

    private const float LeastGap = 24;
    private const float LargestGap = 90;

    /// Only when the receivers have shrunk so far does the board have to as well.
    private const float LeastReceivers = 0.66f;

    /// Pixels in a unit of the slots' own size: four of them fill the width.
    private const float SlotPixels = WorldCamera.DesignWidth / SlotSystem.FullWidth;
    private const float MostTargetPixels = 150;

    private readonly float _boardPixels;

    /// Rows of targets count from the front; those that are too many only peek out.
    public LevelLayout(int gridWidth, int gridHeight, int targetColumns, int targetRows, int mostRows = int.MaxValue)
    {
        TargetColumns = targetColumns;
        VisibleRows = Math.Min(targetRows, mostRows);
        float boardPixels = (WorldCamera.DesignWidth - 2 * Side) / (gridWidth + 2 * BoardLook.Edge);
        float targetPixels = MathF.Min(MostTargetPixels, (WorldCamera.DesignWidth - 2 * ReceiverSide) / TargetSystem.WidthOf(targetColumns));

        float boardTop = Rise(BoardLook.Height, 0.5f + BoardLook.Edge);
        float boardHeight = boardTop - Rise(BoardLook.Ground, 0.5f - gridHeight - BoardLook.Edge);
        float targetFoot = Rise(ReceiverShapes.Ground, -ReceiverShapes.BoxDepth / 2);
        float targetHeight = Rise(ReceiverShapes.BoxHeight, TargetSystem.DepthOf(VisibleRows, targetRows - VisibleRows) - ReceiverShapes.BoxDepth / 2) - targetFoot;
        float slotFoot = Rise(ReceiverShapes.Ground, -ReceiverShapes.TrayDepth / 2);
        float slotHeight = Rise(ReceiverShapes.TrayRim, ReceiverShapes.TrayDepth / 2) - slotFoot;

        float room = Bottom - Top - 2 * LeastGap;
        float board = boardHeight * boardPixels, receivers = targetHeight * targetPixels + slotHeight * SlotPixels;
        float shrunk = Math.Clamp((room - board) / receivers, LeastReceivers, 1);
        receivers *= shrunk;
        board = MathF.Min(board, room - receivers);
        _boardPixels = board / boardHeight;
        SlotScale = shrunk * SlotPixels / _boardPixels;
        TargetScale = shrunk * targetPixels / _boardPixels;

        // What is left over goes between the parts, and then above and below them.
        float left = room - board - receivers;
        float gap = MathF.Min(LargestGap, LeastGap + left / 4);
        float below = (left - 2 * (gap - LeastGap)) / 2;

        float slotsBottom = boardTop + gap / _boardPixels;
        float targetsBottom = slotsBottom + (SlotScale * slotHeight) + gap / _boardPixels;
        float middle = (gridWidth - 1) / 2f;
        Slots = OnGround(middle, SlotScale, slotsBottom - SlotScale * slotFoot);
        Targets = OnGround(middle, TargetScale, targetsBottom - TargetScale * targetFoot);

        float boardBottom = boardTop - boardHeight;
        CameraCentre = new Vector2(middle, boardBottom + (Bottom - below - WorldCamera.DesignHeight / 2) / _boardPixels);
    }

    public int TargetColumns { get; }

    public int VisibleRows { get; }

    /// The middle of the row of slots.
    public Vector3 Slots { get; }

    public float SlotScale { get; }

    /// The middle of the front row.
    public Vector3 Targets { get; }

    public float TargetScale { get; }

    /// What the camera looks at: x, and the height on its picture.
    public Vector2 CameraCentre { get; }

    public float CameraSize => WorldCamera.DesignHeight / (2 * _boardPixels);

    public static LevelLayout Of(LevelConfig config)
    {
        int columns = Math.Max(1, 1 + config.Targets.FindLastIndex(static column => column?.Exists(static target => target != null) == true));
        int rows = config.Targets.Max(static column => column?.Count) ?? 0;
        return new LevelLayout(config.GridWidth, config.GridHeight, columns, Math.Max(1, rows), Math.Max(1, config.VisibleTargetCount));
    }

    /// How far up the picture a place is, in world units.
    private static float Rise(float height, float depth) => height * WorldCamera.Cos + depth * WorldCamera.Sin;

    /// Receivers of any size stand on the ground the board stands on; rise is that of their own origin.
    private static Vector3 OnGround(float x, float scale, float rise)
    {
        float height = BoardLook.Ground - scale * ReceiverShapes.Ground;
        return new Vector3(x, height, (rise - height * WorldCamera.Cos) / WorldCamera.Sin);
    }
}
