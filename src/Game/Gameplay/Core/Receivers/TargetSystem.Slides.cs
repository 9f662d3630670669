/*
 * Takes filled groups out of the columns and closes the gaps behind them. HandleTargetFilled
 * queues a group, and TryProcessNext starts a batch unless one is running. FindSlides works out
 * the new rows, Animate shows the movement, and FinishSlide writes the rows and starts on whatever
 * was queued meanwhile. Targets in _leaving are already out of _columns but exist until
 * FinishSlide or Clear destroys them.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// How filled targets leave and the others move up, one batch at a time.
public sealed partial class TargetSystem
{
    private const float SlideSeconds = 0.3f;
    private const float LeaveSeconds = 0.22f;

    /// The lid snaps on before anything moves.
    private const float CloseSeconds = 0.12f;

    private const float LeaveHeight = 1.2f;

    private readonly record struct Slide(Target Target, int DestinationRow);

    private readonly List<Target> _removalQueue = [];
    private readonly List<Target> _leaving = [];
    private bool _isSliding;

    public bool DebugIsSliding => _isSliding;

    /// A group only counts as filled when all of it is, so it leaves as a whole.
    public void HandleTargetFilled(Target target)
    {
        GameEvents.OnTargetFilled.Raise(target.GetColor());
        MarkAllTargetsFilledDirty();
        _removalQueue.AddRange(target.Group.Targets);
        TryProcessNext();
    }

    private void TryProcessNext()
    {
        if (_isSliding)
            return;

        // A target queued twice, or taken out by an earlier batch, is dropped here.
        _leaving.AddRange(_removalQueue.Distinct().Where(IsInColumn));
        _removalQueue.Clear();
        if (_leaving.Count == 0)
            return;

        _isSliding = true;
        foreach (var target in _leaving)
            _columns[target.Column].Remove(target);

        // Groups that leave must go before FindSlides runs, or they would still claim rows.
        _groups.RemoveAll(group => group.Targets.All(_leaving.Contains));
        Animate(FindSlides());
    }

    private bool IsInColumn(Target target) => _columns[target.Column].Contains(target);

    /// Each group moves up as far as all its columns allow.
    private List<Slide> FindSlides()
    {
        var slides = new List<Slide>();
        int[] nextFree = new int[ColumnCount];
        foreach (var group in _groups.OrderBy(static group => group.Row))
        {
            // Front groups claim their rows first. A group over two columns whose next free rows
            // are 0 and 2 goes to row 2 in both, and both then continue at 3.
            int destination = group.Targets.Max(target => nextFree[target.Column]);
            foreach (var target in group.Targets)
            {
                if (destination < group.Row)
                    slides.Add(new Slide(target, destination));

                nextFree[target.Column] = destination + 1;
            }
        }

        return slides;
    }

    private void Animate(List<Slide> slides)
    {
        Feedback.Sound(SoundType.BusMove);
        Feedback.Light();

        var sequence = new Sequence(this);
        foreach (var target in _leaving)
        {
            target.Box.Close();
            sequence.Insert(CloseSeconds, Tween.Scale(target, 0, LeaveSeconds, Ease.InBack));
            sequence.Insert(CloseSeconds, Tween.Height(target, LeaveHeight, LeaveSeconds, Ease.InQuad));
        }

        foreach (var (target, row) in slides)
        {
            sequence.Insert(CloseSeconds, Tween.Move(target, CalculateTargetPosition(target.Column, row), SlideSeconds));
            // Row still holds the old value until FinishSlide, so only targets that come into view
            // now grow to full size.
            if (IsRowShown(row) && !IsRowShown(target.Row))
                sequence.Insert(CloseSeconds, Tween.Scale(target, 1, SlideSeconds, Ease.OutBack));
        }

        sequence.Then(() => FinishSlide(slides));
    }

    private void FinishSlide(List<Slide> slides)
    {
        foreach (var (target, row) in slides)
            target.SetRow(row);

        // Searches take index 0 as the front, so the lists must follow the new rows before anybody
        // is told.
        foreach (var column in _columns)
            column.Sort(static (one, other) => one.Row.CompareTo(other.Row));

        foreach (var (target, row) in slides)
        {
            if (row == 0)
                target.OnBecameFrontRow();
        }

        foreach (var target in _leaving)
            target.Object.Destroy();

        _leaving.Clear();
        // The flag and _leaving are reset before the event and the next batch: TryProcessNext
        // returns at once while the flag is set, and it appends to _leaving.
        _isSliding = false;
        OnFrontRowChanged?.Invoke();
        TryProcessNext();
    }
}
