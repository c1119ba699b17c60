using System.Numerics;

namespace FiveChairs.Game;

/// <summary>The head of a saved party member: person, race and class as layers of card.</summary>
public sealed class HeadIcon : Component
{
    private const float NaturalHeight = 74;

    private readonly float _height;

    public HeadIcon(float height) => _height = height;

    /// <summary>The layers of a head, the lowest first.</summary>
    public static IEnumerable<string> Layers(SaveData.Character character)
    {
        var person = Plain(character.CharacterName);
        var race = Plain(character.RaceName);
        // Ears and fins lie behind the head, beards before it.
        if (race == "elf")
            yield return "race-face-elf" + EarColour(person);
        if (race == "deepling")
            yield return "race-face-deepling";
        yield return race == "deepling" ? $"face-{person}-deepling" : $"face-{person}";
        if (race is "dwarf" or "whitebeard")
            yield return $"race-face-{race}";
        if (Plain(character.ClassName) is { Length: > 0 } profession)
            yield return $"class-face-{profession}";
    }

    public void Setup(SaveData.Character character)
    {
        Object.DestroyAllChildren();
        var scale = new Vector2(_height / NaturalHeight);
        // All edges first: a layer's edge must not cut through the one below.
        foreach (var part in (string[])["edge", "fill"])
        {
            foreach (var layer in Layers(character))
                Add(new Sprite($"{layer}-{part}") { Scale = scale });
        }
    }

    // "Race-Elf" is "elf".
    private static string Plain(string? name) => (name ?? "").Split('-')[^1].ToLowerInvariant();

    /// <summary>Ears match the skin.</summary>
    public static string EarColour(string person) => person switch
    {
        "exchangestudent" or "jock" or "surfer" => "-tan",
        "labrat" or "rocker" => "-umber",
        "goth" => "-cream",
        _ => "",
    };
}
