using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The head of a party member: person, race and class as layers of card.</summary>
public sealed class HeadIcon : Component
{
    private const float NaturalHeight = 74;
    private const float SmallDrawing = 1; // pixels for which the small drawings suffice, for each unit of the large ones

    // Clothes are drawn for the whole figure; of a portrait one sees the shoulders only.
    private const string Clothes = "worn-";
    private const float ClothesDrop = 14;

    private const string BlankFace = "stone-face";
    private const float StoneBrightness = 0.2f; // dark hats are of the same stone

    private static readonly Rect Shoulders = new(0, 26f / 98, 1, 72f / 98);

    private readonly float _height;

    public HeadIcon(float height) => _height = height;

    /// <summary>So much wider than the scaled one is the pale border around it.</summary>
    public float Border { get; init; }

    /// <summary>In its armour, if it has any.</summary>
    public bool IsDressed { get; init; }

    /// <summary>Hewn from stone.</summary>
    public bool IsStone { get; init; }

    /// <summary>The sculptor hasn't come to the features yet.</summary>
    public bool IsFaceless { get; init; }

    /// <summary>The layers of a head, the lowest first.</summary>
    public static IEnumerable<string> Layers(SaveData.Character character) =>
        Layers(character.CharacterName, character.RaceName, character.ClassName);

    private static IEnumerable<string> Layers(string? personName, string? raceName, string? className)
    {
        var person = Plain(personName);
        var race = MenuLibrary.Instance.PlayerRaces.Find(race => race.Name == raceName);
        var skin = MenuLibrary.Instance.PlayerTypes.OfType<PlayerCharacter>().FirstOrDefault(type => type.Name == personName)?.Skin ?? "";
        if (race?.InSkin(race.FaceBelow, skin) is { Length: > 0 } below)
            yield return below;
        yield return race?.PictureOf(person, "face") ?? $"face-{person}";
        if (race?.InSkin(race.FaceOver, skin) is { Length: > 0 } over)
            yield return over;
        if (Plain(className) is { Length: > 0 } profession)
            yield return $"class-face-{profession}";
    }

    public void Setup(SaveData.Character character) => Stack([.. Layers(character)]);

    public void Setup(PlayerCharacter member)
    {
        var clothes = IsDressed ? PlayerCharacter.ClothesOf(member.Armor) : null;
        var layers = Layers(member.Name, member.CharacterRace?.Name, member.CharacterClass.Name).ToList();
        if (IsFaceless)
            layers.Insert(layers.FindIndex(static layer => layer.StartsWith("face-", StringComparison.Ordinal)) + 1, BlankFace);
        Stack([.. layers, .. clothes is null ? [] : new[] { clothes }]);
        foreach (var layer in Sprites)
            (layer.IsGrey, layer.Brightness) = (member.IsDead || IsStone, IsStone ? StoneBrightness : 0);
    }

    /// <summary>The same colour over all layers, at once or slowly.</summary>
    public void Tint(Colour colour, float seconds = 0)
    {
        foreach (var layer in Sprites)
        {
            Scene.Current.Tweens.StopAll(layer);
            if (seconds > 0)
                layer.ColourTo(colour, seconds);
            else
                layer.Colour = colour;
        }
    }

    private IEnumerable<Sprite> Sprites => Object.Children.Where(static layer => !layer.IsDestroyed).Select(static layer => layer.Get<Sprite>());

    private void Stack(string[] layers)
    {
        var depth = Sprites.Select(static layer => layer.Depth).DefaultIfEmpty().Min(); // whoever shows it may have raised it
        Object.DestroyAllChildren();
        var scale = new Vector2(_height / NaturalHeight);
        var drawing = scale.X * Devices.Current.Window.PixelsPerUnit < SmallDrawing ? "-small" : "";
        // All edges first: a layer's edge must not cut through the one below.
        foreach (var part in (string[])["edge", "fill"])
        {
            var size = part == "edge" ? scale * (1 + (2 * Border / _height)) : scale;
            foreach (var layer in layers)
            {
                var sprite = Add(new Sprite($"{layer}{drawing}-{part}") { Depth = depth, Scale = size });
                if (layer.StartsWith(Clothes, StringComparison.Ordinal))
                    (sprite.Position, sprite.Shown) = (new Vector2(0, -ClothesDrop) * scale, Shoulders);
            }
        }
    }

    // "Player-Goth" is "goth".
    private static string Plain(string? name) => (name ?? "").Split('-')[^1].ToLowerInvariant();
}
