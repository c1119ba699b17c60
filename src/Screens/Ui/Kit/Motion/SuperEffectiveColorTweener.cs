namespace FiveChairs.Screens;

/// <summary>A flash of many colours for what hits especially well.</summary>
/// <param name="colours">Without any it is a rainbow.</param>
public sealed class SuperEffectiveColorTweener(float stepSeconds = 0.1f, params IReadOnlyList<Colour> colours) : Component
{
    private const int Rounds = 3;

    private static readonly Colour[] Rainbow =
        [Colour.Hex("FFFA88"), Colour.Hex("88FF9C"), Colour.Hex("88F9FF"), Colour.Hex("C488FF"), Colour.Hex("FF9588")];

    public override void Start() => Run(Tween());

    private IEnumerator<Wait> Tween()
    {
        var widget = Get<Widget>();
        var shown = colours.Count > 0 ? colours : Rainbow;
        for (var i = 0; i < shown.Count * Rounds; i++)
        {
            widget.Colour = shown[i % shown.Count].WithAlpha(widget.Alpha);
            yield return Wait.Seconds(stepSeconds);
        }
    }
}
