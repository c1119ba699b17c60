namespace FiveChairs.Screens;

/// <summary>Takes the colours out of pictures, and brings them back.</summary>
public static class SpriteGrayscaler
{
    public static void SetGrayState(Sprite sprite, bool makeGray, bool includeChildren)
    {
        sprite.IsGrey = makeGray;
        if (!includeChildren)
            return;
        foreach (var below in sprite.Object.AllBelow<Sprite>())
            below.IsGrey = makeGray;
    }
}
