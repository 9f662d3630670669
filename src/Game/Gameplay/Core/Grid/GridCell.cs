using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// One square of the board: it knows who stands on it, and gives way a little under feet.
public sealed class GridCell : Component
{
    public const float LowerOffset = 0.3f;

    private const float DownDuration = 0.3f;
    private const float UpDuration = 0.5f;

    private static readonly DefaultCellBehaviour _default = new();

    private ICellBehaviour? _behaviour;
    private Tween? _tween;
    private int _stickmanCount;

    public Vector2Int GridPosition { get; set; }

    public GridItem? OccupyingItem { get; private set; }

    public bool IsOccupied => OccupyingItem != null;

    /// Somebody walks across it, or still stands there and waits to set off.
    public bool HasStickman => _stickmanCount > 0 || WaitingCount > 0;

    public int WaitingCount { get; set; }

    /// Cells of the same number, other than 0, form a block: a path that enters it stays inside.
    public int CascadeBlockId { get; set; }

    /// The tile that sinks and rises.
    public SceneObject? Tile { get; set; }

    /// Light or dark, for whoever paints the tile.
    public ColorType Color { get; private set; } = ColorType.GridLight;

    public event Action<ColorType>? Recoloured;

    public void SetOccupyingItem(GridItem? item)
    {
        OccupyingItem = item;
        _behaviour = item?.GetCellBehaviour();
        _behaviour?.OnOccupied(this);
    }

    public void ClearOccupyingItem()
    {
        if (_behaviour != null)
        {
            _behaviour.OnReleased(this);
            if (!_behaviour.Persists)
                _behaviour = null;
        }

        OccupyingItem = null;
    }

    public void OnStickmanEnter()
    {
        if (Tile == null)
            return;

        if (_stickmanCount++ == 0)
            (_behaviour ?? _default).OnStickmanEnter(this);
    }

    public void OnStickmanExit()
    {
        if (Tile == null)
            return;

        bool last = _stickmanCount <= 1;
        _stickmanCount = Math.Max(_stickmanCount - 1, 0);
        if (last)
            (_behaviour ?? _default).OnStickmanExit(this);
    }

    public void AnimateDown() => MoveTile(-LowerOffset, DownDuration);

    public void AnimateUp() => MoveTile(0, UpDuration);

    public void RestoreNormalColor() => Recolour(ColorType.GridLight);

    public void ApplyOccupiedColor() => Recolour(ColorType.GridDark);

    protected override void OnDisabled()
    {
        _tween?.Stop();
        _stickmanCount = 0;
        if (Tile != null)
            Tile.LocalPosition = Tile.LocalPosition with { Y = 0 };
    }

    private void MoveTile(float height, float seconds)
    {
        if (Tile == null || !Object.ActiveInScene)
            return;

        _tween?.Stop();
        _tween = Tween.Height(Tile, height, seconds, Ease.OutBack);
    }

    private void Recolour(ColorType color)
    {
        if (Color == color)
            return;

        Color = color;
        Recoloured?.Invoke(color);
    }
}
