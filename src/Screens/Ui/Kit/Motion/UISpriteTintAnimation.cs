namespace FiveChairs.Screens;

/// <summary>Lets a sprite change between colours: the highlight of a selected slot, if it has no picture of its own.</summary>
public sealed class UISpriteTintAnimation : Component
{
    private const string Highlight = "shop_slot_highlight";

    private IReadOnlyList<Colour> _colours = [];
    private float _delay;

    public override void Wake()
    {
        if (Get<Sprite>() is { Picture: "" } sprite)
            sprite.Picture = Highlight;
    }

    /// <summary>With fewer than two colours the sprite keeps its own.</summary>
    public void InitWithColors(float delayBetween, params IReadOnlyList<Colour> colours)
    {
        (_delay, _colours) = (delayBetween, [.. colours]);
        StopAll();
        if (IsActiveInScene)
            Run(Animate());
    }

    public override void Activated() => Run(Animate());

    private IEnumerator<Wait> Animate()
    {
        var sprite = Get<Sprite>();
        for (var i = 0; _colours.Count > 1; i = (i + 1) % _colours.Count)
        {
            sprite.Colour = _colours[i];
            yield return Wait.RealSeconds(_delay);
        }
    }
}
