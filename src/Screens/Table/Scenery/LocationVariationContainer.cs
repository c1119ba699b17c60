namespace FiveChairs.Screens;

/// <summary>Holds several decorations of a place, of which at most one is seen.</summary>
public sealed class LocationVariationContainer : Component
{
    /// <summary>Half of the time one of them shows, else none.</summary>
    public void ShowRandomVariation(bool allowVariations)
    {
        if (Object.Children.Count == 0)
            return;
        var chosen = allowVariations && Dice.Looks.Share() <= 0.5f ? Dice.Looks.Next(0, Object.Children.Count) : -1;
        for (var i = 0; i < Object.Children.Count; i++)
            Object.Children[i].Active = i == chosen;
    }
}
