namespace FiveChairs.Game;

public sealed partial class PlayerCharacter
{
    private List<Sprite> _layers = [];
    private Sprite? _sprite;

    /// <summary>Something of its own that it always wears or holds.</summary>
    [Authored("extraSprite"), Refers("art")]
    public string AdditionalSprite { get; set; } = "";

    /// <summary>Its portrait.</summary>
    public override string SpriteName =>
        $"{BaseSpriteName.ToLowerInvariant()}_{CharacterRace?.RaceName.ToLowerInvariant()}_{CharacterClass.ClassSprite}";

    /// <summary>The person without class and race.</summary>
    public override Sprite? Sprite => _sprite;

    public override Character Copy()
    {
        var copy = (PlayerCharacter)base.Copy();
        copy._layers = [];
        copy._sprite = copy._weapon = copy._shield = copy.Arm = null;
        copy._halo = null;
        return copy;
    }

    public override void Wake() => UpdateSprites();

    /// <summary>Dresses the figure that one sees from behind.</summary>
    public void UpdateSprites()
    {
        if (Scene.Current.Find<Atlas>() is null || BaseSpriteName.Length == 0)
            return;
        foreach (var old in _layers)
            old.Destroy();
        _layers.Clear();
        // All edges first: a layer's edge must not cut through the one below.
        foreach (var part in (string[])["edge", "fill"])
        {
            foreach (var layer in BackLayers())
                _layers.Add(Add(new Sprite($"{layer}-{part}") { Depth = PlayerCharacter.SeatDepth }));
        }

        _sprite = _layers[_layers.Count / 2];
        _wornArmour = Armor?.SpriteName;
        PinTrinkets();
        GrowHands();
    }

    public override void StopCover() => UnderCover = false;

    /// <summary>Ears match the skin.</summary>
    public static string EarColour(string person) => person switch
    {
        "exchangestudent" or "jock" or "surfer" => "-tan",
        "labrat" or "rocker" => "-umber",
        "goth" => "-cream",
        _ => "",
    };

    // The lowest first.
    private IEnumerable<string> BackLayers()
    {
        var person = BaseSpriteName.ToLowerInvariant();
        var race = CharacterRace?.RaceName.ToLowerInvariant() ?? "";
        yield return race == "deepling" ? $"back-{person}-deepling" : $"back-{person}";
        if (race is not ("" or "human"))
            yield return $"race-back-{race}{(race == "elf" ? EarColour(person) : "")}";
        if (CharacterClass.ClassSprite.Length > 0)
            yield return $"class-back-{CharacterClass.ClassSprite}";
        if (ClothesOf(Armor) is { } clothes)
            yield return clothes;
        if (AdditionalSprite.Length > 0)
            yield return AdditionalSprite;
    }
}
