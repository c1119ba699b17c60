using System.Numerics;

namespace FiveChairs.Game;

// Its armour lies over its shoulders, and small things are pinned to that.
public sealed partial class PlayerCharacter
{
    private const float PinSize = 0.4f;

    private static readonly Vector2[] PinPlaces = [new(-21, -13), new(21, -13), new(0, -13)];

    private Sprite? _pins;
    private string? _wornArmour;

    /// <summary>The layer for the shoulders, as a piece of clothing looks there; none when it has no drawing.</summary>
    public static string? ClothesOf(Item? armour)
    {
        var name = armour?.SpriteName.Replace("item-", "worn-", StringComparison.Ordinal);
        return name is not null && Scene.Current.Find<Atlas>()?.Find($"{name}-fill") is not null ? name : null;
    }

    private void ShowClothes()
    {
        if (_wornArmour != Armor?.SpriteName)
            UpdateSprites();
        else
            PinTrinkets();
    }

    private void PinTrinkets()
    {
        _pins?.Destroy();
        _pins = Add(new Sprite(Sprite.Empty, default(Vector2)) { Name = "Pins" });
        foreach (var (trinket, place) in Trinkets.OfType<Item>().Zip(PinPlaces))
            _pins.Add(new Sprite(trinket.SpriteName) { Name = "Pin", Position = place, Scale = new(PinSize), Depth = SeatDepth });
    }
}
