/*
 * Tests the two places that take people, targets in their columns and slots with their seats,
 * without a level around them. Columns builds a TargetSystem from a short text and Slots a
 * SlotSystem, both in the active scene. Accepting a person only assigns it to a target, while Fill
 * also lets it arrive. Targets and seats take time to move, so Driver.Wait has to pass before
 * their new places are checked.
 */
using System.Numerics;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

public sealed class ReceiverTests : TestGame
{
    /// Columns are written from front to back: colour, capacity, and after a colon how many have been assigned.
    [Theory]
    [InlineData("r2 b2", "0,0")]
    [InlineData("b2 r2", null)]
    [InlineData("b1:1 r2", null)]
    [InlineData("r1:1 r2", "0,1")]
    [InlineData("r1:1 b1 r2", null)]
    [InlineData("r1:1 r1|r3", "1,0")]
    [InlineData("r2|r2:1|r2:1", "1,0")]
    public void ANewcomerGoesToTheNearestOpenTarget(string columns, string? expected)
    {
        var targets = Columns(columns);

        // A full front is passed over only for a target behind it of the person's own colour:
        // "r1:1 r2" gives row 1, but "b1:1 r2" gives nothing. Between columns the foremost row
        // wins, so "r1:1 r1|r3" gives column 1, row 0.
        var found = targets.FindAcceptingTarget(Person('r'));

        Assert.Equal(expected, found == null ? null : $"{found.Column},{found.Row}");
    }

    [Fact]
    public void PeopleFromATwoColourHoleLookPastAFullFront()
    {
        var targets = Columns("b1:1 r2");
        var person = Person('r');
        // Without this flag the same columns give no target, as the case "b1:1 r2" above shows.
        person.BypassFrontRowCheck = true;

        Assert.Equal(1, targets.FindAcceptingTarget(person)?.Row);
    }

    [Theory]
    [InlineData("r2 r2", 3, 0, "2 0")]
    [InlineData("r2 r1 r1", 4, 0, "2 1 1")]
    [InlineData("r3 r1", 2, 0, "0 0")]
    [InlineData("r2 r4|b1 r2", 4, 1, "2 0|1 2")]
    [InlineData("r2:2 r2", 2, 0, "0 2")]
    public void AMoveOfSeveralColoursIsPromisedWholeTargets(string columns, int red, int blue, string reserved)
    {
        var targets = Columns(columns);

        // A target is reserved only if enough people are left to fill it, and nothing is reserved
        // behind one that is left out. In "r2 r4|b1 r2" with four red and one blue, the first r2
        // takes 2, r4 is too large for the other 2, and these go to the r2 behind b1.
        targets.ReserveForIncoming(new Dictionary<ColorType, int> { [ColorType.Red] = red, [ColorType.Blue] = blue });

        Assert.Equal(reserved, string.Join('|', targets.Columns.Select(static column => string.Join(' ', column.Select(static target => target.ReservedCount)))));
    }

    [Fact]
    public void LinkedTargetsMoveUpTogetherAndOthersWaitForThem()
    {
        var targets = Columns("r1 g1 y1|b1 g1");
        // The targets are kept in variables because they move up as others leave, and the same
        // indexes would then name different ones.
        var (red, blue, yellow) = (targets.Columns[0][0], targets.Columns[1][0], targets.Columns[0][2]);
        Target left = targets.Columns[0][1], right = targets.Columns[1][1];
        left.LinkTo(right);
        // Columns has built the groups already, but before this link existed, so they have to be
        // built again.
        targets.BuildGroups();

        Fill(targets, red);
        Driver.Wait(0.5f);
        // Red has gone, yet its column stands still: left may not move up while blue keeps right
        // in row 1, and yellow waits behind left.
        Assert.Equal((1, 1, 2), (left.Row, right.Row, yellow.Row));

        Fill(targets, blue);
        Fill(targets, left);
        Driver.Wait(0.5f);
        // Left is full by now and still stays in front, because its partner has room.
        Assert.Equal((0, 0, 1), (left.Row, right.Row, yellow.Row));
        Assert.Equal(targets.CalculateTargetPosition(0, 1).Z, yellow.Position.Z, 3);

        Fill(targets, right);
        Driver.Wait(0.5f);
        Assert.Equal(0, yellow.Row);
        Assert.False(targets.AllTargetsFilled());

        // The last one jumps for joy first.
        Fill(targets, yellow);
        Assert.False(targets.AllTargetsFilled());
        Driver.Wait(1);
        Assert.True(targets.AllTargetsFilled());
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(4, 1)]
    [InlineData(5, 0.794f)]
    public void SlotsStayCentredAndShrinkToFit(int count, float scale)
    {
        var slots = Slots(count, gridWidth: 10);

        Assert.Equal(scale, slots.GetSlot(0)!.LocalScale.X, 3);
        // The middle between the first and last slot has to be the middle of the grid, whose ten
        // cells run from x = 0 to 9, so 9 / 2 = 4.5.
        Assert.Equal(4.5f, (slots.GetSlot(0)!.Position.X + slots.GetSlot(count - 1)!.Position.X) / 2, 3);
    }

    /// A large letter is a slot without a free seat.
    [Theory]
    [InlineData("b.Rr", 3)]
    [InlineData("b.R", 1)]
    [InlineData("bR", -1)]
    [InlineData("..", 0)]
    public void PeopleSitWithTheirOwnColourOrAlone(string row, int expected)
    {
        var slots = Slots(row.Length, 12);
        for (int i = 0; i < row.Length; i++)
        {
            // ColorOf ignores the case, so R is a red slot just like r; only the occupied seats
            // make the difference.
            slots.GetSlot(i)!.SetColor(PlayedLevel.ColorOf(row[i]));
            if (char.IsUpper(row[i]))
                Assert.All(slots.GetSlot(i)!.Points, static point => point.SetOccupyingStickman(Person('r')));
        }

        // A slot of the same colour with a free seat comes before an empty one, even one with a
        // lower index: "b.Rr" gives 3, not 1. For -1, GetSlot has to return the same as a search
        // that finds nothing.
        Assert.Equal(slots.GetSlot(expected), slots.FindMatchingSlot(ColorType.Red));
    }

    /// s sits, w still walks to the seat, t has left for a target.
    [Theory]
    [InlineData("s.s", "ss.")]
    [InlineData(".s.w", ".s.w")]
    [InlineData("ts.s", "ss..")]
    public void PeopleMoveUpUnlessSomebodyIsStillComing(string before, string after)
    {
        var slot = Slots(1, 6).GetSlot(0)!;
        for (int i = 0; i < before.Length; i++)
        {
            if (before[i] == '.')
                continue;

            var person = Person('r');
            person.SetState(before[i] switch { 's' => StickmanState.OnSlot, 'w' => StickmanState.GoingToSlot, _ => StickmanState.GoingToTarget });
            slot.Points[i].SetOccupyingStickman(person);
        }

        // One person on the way keeps the seats as they are, while the seat of somebody who has
        // left for a target counts as free, so "ts.s" becomes "ss..".
        slot.CompactSlotPoints();

        Assert.Equal(after, string.Concat(slot.Points.Take(before.Length).Select(static point =>
            point.OccupyingStickman?.State switch { null => '.', StickmanState.OnSlot => 's', _ => 'w' })));
    }

    /// The tray is 2.66 wide and reaches from -0.78 to 0.78.
    [Theory]
    [InlineData(1, 0.9f)]
    [InlineData(4, 0.9f)]
    [InlineData(9, 0.7f)]
    [InlineData(20, 0.55f)]
    [InlineData(32, 0.5f)]
    public void EverybodyStandsInTheTrayAsLargeAsThereIsRoom(int count, float leastSize)
    {
        var slot = Slots(1, 6).GetSlot(0)!;
        for (int i = 0; i < count; i++)
        {
            var person = Person('r');
            // Everybody has to sit, since one person still walking would keep CompactSlotPoints
            // from moving anyone.
            person.SetState(StickmanState.OnSlot);
            slot.Points[i].SetOccupyingStickman(person);
        }

        slot.CompactSlotPoints();
        Driver.Wait(0.5f);

        float size = slot.Points[0].LocalScale.X;
        Vector3[] places = [.. slot.Points.Take(count).Select(static point => point.LocalPosition)];
        Assert.True(size >= leastSize, $"{size}");
        Assert.Equal(0, places.Average(static place => place.X), 2);
        // 1.33 is half the width of the tray, and 0.3 of the size is kept for the body of whoever
        // stands at the side. At size 0.5 a place may be at most 1.33 - 0.15 = 1.18 from the
        // middle.
        Assert.All(places, place => Assert.True(MathF.Abs(place.X) + 0.3f * size <= 1.33f && MathF.Abs(place.Z) < 0.78f, $"{place}"));
        // Each place matches itself at distance 0, so a single match means that nobody else is
        // nearer than 0.55 of the size.
        Assert.All(places, place => Assert.Single(places, other => Vector3.Distance(place, other) < 0.55f * size));
    }

    [Fact]
    public void ARainbowSlotEndsWithItsLastGuest()
    {
        var slots = Slots(2, 6);
        var slot = slots.GetSlot(0)!;
        slot.SetRainbowMode(2);
        Assert.Equal(slots.GetSlot(1), slots.FindMatchingSlot(ColorType.Red));

        // Guests are counted on two occasions: the second assignment closes the slot to newcomers,
        // but it stays a rainbow slot until the second one has entered.
        slot.OnRainbowStickmanAssigned();
        Assert.Equal(slot, slots.FindRainbowSlot());
        slot.OnRainbowStickmanAssigned();
        Assert.Null(slots.FindRainbowSlot());

        slot.OnRainbowStickmanEntered();
        Assert.True(slot.IsRainbowSlot);
        slot.OnRainbowStickmanEntered();
        Assert.False(slot.IsRainbowSlot);
    }

    private static SimpleStickman Person(char color) => new(PlayedLevel.ColorOf(color));

    /// <summary>
    /// Sends one red person whatever the colour of the target, which is enough to fill a capacity
    /// of 1. The assignment comes before the arrival, as in a real move.
    /// </summary>
    private static void Fill(TargetSystem targets, Target target)
    {
        var person = Person('r');
        person.Object.Parent = target;
        target.AcceptStickman(person);
        targets.Receive(person, target);
    }

    private SlotSystem Slots(int count, int gridWidth)
    {
        var slots = Loop.Scenes.Active.Add(new SlotSystem());
        slots.Initialize(count, new LevelLayout(gridWidth, gridHeight: 8, targetColumns: 3, targetRows: 2));
        return slots;
    }

    private TargetSystem Columns(string text)
    {
        var targets = Loop.Scenes.Active.Add(new TargetSystem());
        string[] columns = text.Split('|');
        targets.Initialize(new LevelLayout(gridWidth: 6, gridHeight: 6, columns.Length, targetRows: 3));
        for (int column = 0; column < columns.Length; column++)
        {
            string[] row = columns[column].Split(' ');
            for (int i = 0; i < row.Length; i++)
            {
                // All are connected targets so that a test can link any of them; without a link
                // each stands alone. Capacity and assigned count are single digits at fixed
                // places, so "r2:1" is red with room for 2 and one assigned.
                var target = new ConnectedTarget(PlayedLevel.ColorOf(row[i][0]));
                target.Object.Parent = Loop.Scenes.Active;
                target.Initialize(column, i, capacity: row[i][1] - '0');
                for (int assigned = row[i].Length > 3 ? row[i][3] - '0' : 0; assigned > 0; assigned--)
                    target.AcceptStickman(Person('r'));

                targets.RegisterTarget(target, column);
            }
        }

        targets.BuildGroups();
        return targets;
    }
}
