namespace FiveChairs.Game;

/// <summary>Explains its object beside the mouse while that rests on it.</summary>
/// <param name="what">Nothing is shown while both are empty.</param>
/// <param name="keepClear">What of the scene must stay in sight; else it is told by the object's size.</param>
public sealed class Hint(Func<(string Title, string Text)> what, Func<Rect>? keepClear = null) : Component
{
    public override void Start() => Get<HitBox>().Hovered += Show;

    public override void Deactivated() => Show(false);

    private void Show(bool over)
    {
        if (!over)
        {
            ToolTip.HideToolTip();
            return;
        }

        var (title, text) = what();
        if (title.Length + text.Length > 0)
            ToolTip.ShowToolTip(title, text, keepClear?.Invoke());
    }
}
