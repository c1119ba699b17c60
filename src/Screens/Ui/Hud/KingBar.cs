namespace FiveChairs.Screens;

/// <summary>All that is left of a boss who comes in courses, over the plates of his pieces.</summary>
public sealed class KingBar : Component
{
    private readonly ProgressBar _bar = new(new(BossFrame.Width, BossFrame.Height), Skin.BarBack, "boss-bar-fill", "ui-bar-plain") { Depth = 2 };
    private readonly BossFrame _frame = new();
    private int _course = -1;
    private int _health = -1;

    /// <summary>None hides it.</summary>
    public KingCookieBossCharacter? King
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Active = value is not null;
            (_course, _health) = (-1, -1);
        }
    }

    public override void Wake()
    {
        Add(_bar);
        Add(_frame);
    }

    public override void EachFrame()
    {
        if (King is not { } king || !king.IsAlive())
            return;
        if (_course != king.CurrentPhase)
        {
            _course = king.CurrentPhase;
            // One between two courses, for those that are still to come.
            _frame.Describe(king, [.. Enumerable.Range(1, Math.Max(0, king.Phases.Count - _course)).Select(left => (float)left / king.Phases.Count)]);
        }

        var health = 0;
        foreach (var piece in king.CurrentSubBosses)
            health += Math.Max(0, piece.HpTarget);
        if (health == _health)
            return;
        _health = health;
        _bar.Value = king.ShareLeft;
        // His pieces have their own numbers; what is still in the oven has none yet.
        _frame.Show(_bar.Value, Texts.Current.Language.Percent($"{MathF.Ceiling(_bar.Value * 100)}"));
    }
}
