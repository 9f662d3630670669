using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Gameplay;

/// Says what to tap while a booster waits for it and the rest of the level is dark. It leaves the boxes in sight.
public sealed class BoosterHint : UiElement
{
    private readonly Picture _picture = new() { Size = new(84) };
    private readonly Label _text = new() { Style = TextStyle.Row };
    private readonly Panel _card;
    private BoosterType? _shown;

    public BoosterHint() => Add(_card = new Panel(PanelStyle.Night)
    {
        Size = new(548, 132),
        TakesTaps = false,
        Active = false,
        Children = { new Row { Gap = 18, Children = { _picture, _text } } },
    });

    protected override void OnFrame()
    {
        var aimed = ServiceLocator.BoosterManager.AimedBoosterType;
        if (aimed == _shown)
            return;

        _shown = aimed;
        _card.Active = aimed != null;
        if (aimed is not { } type)
            return;

        (_picture.Sprite, _text.Text) = (BoosterWords.Of(type).Picture, BoosterWords.Of(type).Prompt);
        _card.LocalScale = new(0.7f);
        Tween.Scale(_card, 1, 0.25f, Ease.OutBack);
    }
}
