/*
 * Builds the figure seen from behind out of up to five stacked sprites, one field for each layer.
 * Wake and later calls of UpdateSprites pass every layer through Dress, which creates a sprite
 * once it has a picture and from then on only swaps that picture. Fading and tinting go by the
 * sprites found below the object instead of these fields.
 */
namespace FiveChairs.Game;

public sealed partial class PlayerCharacter
{
    private Sprite? _sprite;
    private Sprite? _classSprite;
    private Sprite? _raceBehindSprite;
    private Sprite? _raceFrontSprite;
    private Sprite? _decoSprite;

    /// <summary>Something of its own that it always wears or holds.</summary>
    [Authored("extraSprite"), Refers("sprites")]
    public string AdditionalSprite { get; set; } = "";

    /// <summary>Its portrait.</summary>
    public override string SpriteName =>
        $"{spriteName.ToLowerInvariant()}_{characterRace?.raceName.ToLowerInvariant()}_{characterClass.classSprite}";

    public override Sprite? Sprite => _sprite;

    public override void Wake() => UpdateSprites();

    /// <summary>Dresses the figure that one sees from behind.</summary>
    public void UpdateSprites()
    {
        // Without an atlas in the scene nothing is dressed, and the parts stay as they were.
        if (Scene.Current.Find<Atlas>() is null)
            return;
        var race = characterRace;
        // Only a race that overrides the back has a body of its own: "Anna" as an "Elf" then gives
        // player_back_anna_elf, otherwise player_back_anna.
        var suffix = race is { overrideCharacterBackSprite: true } ? $"_{race.raceName.ToLowerInvariant()}" : "";
        Dress(ref _raceBehindSprite, "RaceBehindSprite", 0, race?.RaceSpriteForCharacter(this, behind: true) ?? "");
        Dress(ref _sprite, "Sprite", 1, $"player_back_{spriteName.ToLowerInvariant()}{suffix}");
        Dress(ref _classSprite, "ClassSprite", 2, $"player_back_{characterClass.classSprite}");
        Dress(ref _raceFrontSprite, "RaceFrontSprite", 3, race?.RaceSpriteForCharacter(this, behind: false) ?? "");
        Dress(ref _decoSprite, "AdditionalSprite", 4, AdditionalSprite);
    }

    /// <summary>Fades the whole figure.</summary>
    public void TweenAlpha(float time, float alpha)
    {
        foreach (var part in Object.AllBelow<Sprite>())
            part.AlphaTo(alpha, time);
    }

    public override void StopCover()
    {
        underCover = false;
        Tint(Colour.White);
    }

    private void Dress(ref Sprite? part, string name, int depth, string picture)
    {
        // An empty picture creates no part, but is still handed to an existing one, so that the
        // former picture doesn't linger.
        if (part is null && picture.Length > 0)
            part = Add(new Sprite { Name = name, Depth = depth, Pivot = new(0.5f, 0) });
        part?.Picture = picture;
    }

    // What has faded away stays hidden.
    private void Tint(Colour colour)
    {
        foreach (var part in Object.AllBelow<Sprite>())
        {
            if (part.Alpha > 0)
                part.Colour = colour;
        }
    }
}
