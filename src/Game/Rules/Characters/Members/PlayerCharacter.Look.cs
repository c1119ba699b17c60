namespace FiveChairs.Game;

public sealed partial class PlayerCharacter
{
    private List<Sprite> _layers = [];
    private Sprite? _sprite;

    /// <summary>Something of its own that it always wears or holds.</summary>
    [Authored("extraSprite"), Refers("art")]
    public string AdditionalSprite { get; set; } = "";

    /// <summary>The colour in which some races' pictures are drawn for this person; empty for the usual one.</summary>
    [Authored]
    public string Skin { get; set; } = "";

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

        var body = $"{BackPicture}-fill";
        _sprite = _layers.Find(layer => layer.Picture == body);
        _wornArmour = Armor?.SpriteName;
        PinTrinkets();
        GrowHands();
    }

    public override void StopCover() => UnderCover = false;

    private string BackPicture => CharacterRace?.PictureOf(BaseSpriteName.ToLowerInvariant(), "back") ?? $"back-{BaseSpriteName.ToLowerInvariant()}";

    // The lowest first.
    private IEnumerable<string> BackLayers()
    {
        if (CharacterRace?.RaceSpriteForCharacter(this, behind: true) is { Length: > 0 } below)
            yield return below;
        yield return BackPicture;
        if (CharacterRace?.RaceSpriteForCharacter(this, behind: false) is { Length: > 0 } over)
            yield return over;
        if (CharacterClass.ClassSprite.Length > 0)
            yield return $"class-back-{CharacterClass.ClassSprite}";
        if (ClothesOf(Armor) is { } clothes)
            yield return clothes;
        if (AdditionalSprite.Length > 0)
            yield return AdditionalSprite;
    }
}
