using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Closes for good when its number is used up, and leaves its cells to others.
public sealed class ClosedPortal(ColorType color, int count) : CountedPortal(color, count)
{
    private const float TurnsPerSecond = 0.25f;

    private readonly WorldText _number = CountedRim.Number(0.82f);

    public override bool IsBlocking() => IsCountedPortalActive;

    public override bool IsAccepting() => IsCountedPortalActive && base.IsAccepting();

    protected override void OnCreated()
    {
        base.OnCreated();
        Look.Attach(_number);
        CountedRim.Paint(Look.Rim, ColorProperty.GetColor());
        Look.TurnsPerSecond = TurnsPerSecond;
        _number.LocalPosition = new(0, 0.2f, -0.05f);
        _number.LocalScale = new(GridSize.X / 2f);
    }

    protected override void ShowCount(int count) => _number.Text = count.ToString();

    /// Its cells are free at once, but whoever is tied to the last of its people still leaps in.
    protected override void OnUsedUp()
    {
        Grid.RemoveItem(this);
        CloseBehindTheLast().Forget();
    }

    private async Task CloseBehindTheLast()
    {
        await Wait.Until(() => !LevelState.AllStickmen.Any(IsOnItsWay), Lifetime);
        foreach (var cell in Grid.GetItemCells(this))
            Burst.At(Grid.Object, cell.Position, Look.Rim.Colour, Colour.White);

        Feedback.Sound(SoundType.Vanish);
        await Look.Close();
        Active = false;
    }

    private bool IsOnItsWay(Stickman stickman) =>
        stickman.State == StickmanState.GoingToHole ? stickman.TargetPortal == this : stickman.Group is { IsWaitingForSelection: true };
}
