namespace FiveChairs.Screens;

/// <summary>A rainbow flash for what hits especially well.</summary>
public sealed class SuperEffectiveColorTweener : Component
{
    private const float StepSeconds = 0.1f;
    private const int Rounds = 3;

    private static readonly Colour[] Colours =
        [Colour.Hex("FFFA88"), Colour.Hex("88FF9C"), Colour.Hex("88F9FF"), Colour.Hex("C488FF"), Colour.Hex("FF9588")];

    public override void Start() => Run(Tween());

    private IEnumerator<Wait> Tween()
    {
        var widget = Get<Widget>();
        for (var i = 0; i < Colours.Length * Rounds; i++)
        {
            widget.Colour = Colours[i % Colours.Length];
            yield return Wait.Seconds(StepSeconds);
        }
    }
}
