namespace FiveChairs.Game;

/// <summary>The pictures that make up a figure: one for a monster, a layer for each piece of clothing for a member, and what he holds.</summary>
public static class FigureParts
{
    public static IEnumerable<Sprite> Of(Character figure) => figure is PlayerCharacter member
        ? member.HeldThings.Concat(figure.Object.Children.Select(static child => child.Find<Sprite>()).OfType<Sprite>())
        : figure.Sprite is { } sprite ? [sprite] : [];
}
