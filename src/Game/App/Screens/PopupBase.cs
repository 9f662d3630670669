using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.App;

/// A card over everything else, which a shade darkens meanwhile. Build gives the card:
///   protected override UiElement Build() => new PopupFrame("Start over?", Close) { new Button("Yes", StartOver) };
/// Popups that lie over others too have another BaseUIType.
public abstract class PopupBase<TData>(TData usual) : UIBase<TData>(usual)
    where TData : class, IBaseUIData
{
    public override BaseUITypes BaseUIType => BaseUITypes.Popup;

    protected Shade Shade { get; } = new();

    protected override void OnShown()
    {
        Feedback.Moment("swish", volume: 0.8f);
        base.OnShown();
    }

    private protected override void Furnish()
    {
        Add(Shade);
        base.Furnish();
    }
}

public abstract class PopupBase() : PopupBase<IBaseUIData>(new BaseUIData());
