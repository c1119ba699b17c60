namespace FiveChairs.Screens;

/// <summary>Gives its sprite one of the pictures whose names begin alike.</summary>
public sealed class SpriteRandomizer(string namePattern) : Component
{
    public override void Wake()
    {
        var names = Scene.Current.Find<Atlas>()?.Names.Where(name => name.StartsWith(namePattern, StringComparison.Ordinal)).ToList() ?? [];
        if (names.Count > 0)
            Get<Sprite>().Picture = names[Dice.Looks.Next(0, names.Count)];
    }
}
