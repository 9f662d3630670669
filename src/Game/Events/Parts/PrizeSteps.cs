/*
 * Lays out one row per step and draws the line that joins their signs. Show clears the old rows,
 * builds each new one through BuildStep, and gathers on the way the heights between which Stretch
 * then draws the whole line and the part that is done. A step below reached is done, the one equal
 * to it is current, and the rest are locked; with reached at the count or above, no row is
 * current. Rows pass their taps on through StepTapped.
 */
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Events;

/// The prizes of an event one below the other, on one line that has grown as far as the player has come. The current one
/// is gold and larger.
public sealed class PrizeSteps : UiElement
{
    private const float FullWidth = 760;
    private const float LineX = 80;
    private const float Gap = 24;

    private readonly Block _line = new(0x3f23a8) { Width = 26, Anchor = Anchor.TopLeft };
    private readonly Block _done = new(0x57dd6b) { Width = 26, Anchor = Anchor.TopLeft };
    private readonly UiElement _rows = new() { Anchor = Anchor.Stretch };

    /// The player asks about a step: its number, from 0, and its place.
    public event Action<int, UiElement>? StepTapped;

    public PrizeSteps()
    {
        Size = new(FullWidth, 0);
        Add(_line);
        Add(_done);
        Add(_rows);
    }

    public IReadOnlyList<UiElement> Rows => [.. _rows];

    /// Stands under the current prizes: what is still missing.
    public string Missing { private get; init; } = "";

    /// The signs stand on the line: the number of a step, or what it takes to reach it. Reached ones come first.
    public void Show(IReadOnlyList<(string Sign, IReadOnlyList<ItemData> Prizes)> steps, int reached)
    {
        _rows.Clear();
        // With 4 steps and 2 reached, the rows start at 0, 180, 360 and 594, so first ends as 78,
        // last as 672 and now as 360, the top of the current row.
        float y = 0, first = 0, now = 0, last = 0;
        for (int i = 0; i < steps.Count; i++)
        {
            bool isNow = i == reached;
            float height = isNow ? 210 : 156, middle = y + height / 2;
            if (i == 0)
                first = middle;

            if (i <= reached)
                now = isNow ? y : middle;

            last = middle;
            // The lambda needs its own copy, as a for loop has one i for all rounds and each row
            // would report its final value.
            int step = i;
            var row = BuildStep(steps[i].Sign, steps[i].Prizes, i < reached, isNow, y, height);
            row.Tapped += () => StepTapped?.Invoke(step, row);
            _rows.Add(row);
            y += height + Gap;
        }

        // No gap follows the last row, and without steps y - Gap would be -24.
        Height = Math.Max(0, y - Gap);
        Stretch(_line, first, last);
        // With nothing reached, now is 0 while first is 105, the middle of the larger current row,
        // and the height would be negative.
        Stretch(_done, first, reached > 0 ? now : first);
    }

    private static void Stretch(Block line, float from, float to)
    {
        line.Offset = new(LineX - line.Width / 2, from);
        line.Height = to - from;
    }

    private UiElement BuildStep(string sign, IReadOnlyList<ItemData> prizes, bool isDone, bool isNow, float y, float height)
    {
        var look = isNow ? ButtonStyle.Gold : isDone ? ButtonStyle.Green : ButtonStyle.Violet;
        var card = new Panel(isNow ? PanelStyle.Gold with { Radius = 48, Gloss = false } : PanelStyle.Inset)
        {
            Size = new(isNow ? 570 : 540, height),
            Anchor = Anchor.Right,
            Offset = new(isNow ? 4 : -10, 0),
            TakesTaps = false,
        };
        bool isExplained = isNow && Missing != "";
        // Several prizes share the row at half its height. A single one gives way to the text
        // under it: 126 instead of about 160 in the current row.
        float size = height * (prizes.Count > 1 ? 0.5f : isExplained ? 0.6f : 0.76f);
        var amount = TextStyle.Outlined((isNow ? 76 : 58) * (prizes.Count > 1 ? 0.7f : 1), isNow ? 0xa64b00 : 0x2d1690);
        card.Add(new Row
        {
            Gap = 0,
            Offset = new(isNow ? 0 : -40, isExplained ? -26 : 0),
            Alpha = isDone ? 0.5f : 1,
            Children = { prizes.Select(prize => new RewardLine(prize, size, amount)) },
        });
        if (isExplained)
            card.Add(new Label(Missing) { Style = TextStyle.Outlined(44, 0xa64b00), Anchor = Anchor.Bottom, Offset = new(0, -16), Wraps = false });

        if (isDone)
            card.Add(new Tick(78) { Anchor = Anchor.Right, Offset = new(-34, 0) });
        else if (!isNow)
            card.Add(new Toy("lock", 76) { Anchor = Anchor.Right, Offset = new(-34, 0) });

        // The sizes and offsets keep each sign centred on LineX: 28 + 52, 14 + 66, 6 + 74 and -10
        // + 90 all make 80.
        return new UiElement
        {
            Size = new(FullWidth, height),
            Anchor = Anchor.TopLeft,
            Offset = new(0, y),
            Children =
            {
                card,
                new Panel(look.Face)
                {
                    Size = sign.Length < 3 ? new(isNow ? 132 : 104) : isNow ? new(180, 104) : new(148, 84),
                    Radius = 66,
                    Anchor = Anchor.Left,
                    Offset = new(sign.Length < 3 ? LineX - (isNow ? 66 : 52) : isNow ? -10 : 6, 0),
                    TakesTaps = false,
                    Children = { new Label(sign) { Style = TextStyle.Outlined(isNow ? 64 : 50, look.Outline), Wraps = false } },
                },
            },
        };
    }
}
