namespace FiveChairs.Screens;

/// <summary>Explains its object beside the mouse while that rests on it.</summary>
/// <param name="what">Nothing is shown while both are empty.</param>
/// <param name="keepClear">What of the scene must stay in sight; else it is told by the object's size.</param>
public sealed class Hint(Func<(string Title, string Text)> what, Func<Rect>? keepClear = null) : Component
{
    private const float RefreshSeconds = 0.1f;

    private Routine? _following;

    public (string Title, string Text) Words => what();

    public override void Start() => Get<HitBox>().Hovered += Show;

    public override void Deactivated() => Show(false);

    private void Show(bool over)
    {
        _following?.Stop();
        _following = null;
        if (!over)
        {
            ToolTip.HideToolTip();
            return;
        }

        var shown = Tell(Words);
        if (IsActiveInScene)
            _following = Run(Follow(shown));
    }

    // What it tells of may change under a resting mouse, and a mouse that rests there may take over from the keys.
    private IEnumerator<Wait> Follow((string Title, string Text) shown)
    {
        while (true)
        {
            yield return Wait.RealSeconds(RefreshSeconds);
            var now = Words;
            if (now == shown)
                continue;
            if (IsEmpty(shown))
            {
                shown = Tell(now);
                continue;
            }

            if (IsEmpty(now))
                ToolTip.HideToolTip();
            else
                ToolTip.Rewrite(now.Title, now.Text);
            shown = now;
        }
    }

    /// <returns>What is told now: nothing while the keys have the focus.</returns>
    private (string Title, string Text) Tell((string Title, string Text) words) =>
        !IsEmpty(words) && ToolTip.ShowToolTip(words.Title, words.Text, keepClear?.Invoke()) ? words : ("", "");

    private static bool IsEmpty((string Title, string Text) words) => words.Title.Length + words.Text.Length == 0;
}
