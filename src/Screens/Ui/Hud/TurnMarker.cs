namespace FiveChairs.Screens;

/// <summary>A sign that bobs over somebody who has something to offer.</summary>
public sealed class TurnMarker : Component
{
    private const float BobSeconds = 0.9f;
    private const float BobHeight = 3;

    private readonly Sprite _arrow;

    public TurnMarker(string picture = "battle_marker") => _arrow = Add(new Sprite(picture) { Depth = 30, Pivot = new(0.5f, 0) });

    /// <summary>It has been seen, and only stands there.</summary>
    public bool IsStill { get; set; }

    public override void EachFrame()
    {
        var time = (float)(Clock.Current.Game / BobSeconds % 1);
        _arrow.Position = new(0, IsStill ? 0 : BobHeight * MathF.Abs(MathF.Sin(time * MathF.PI)));
    }
}
