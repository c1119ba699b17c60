namespace FiveChairs.Game;

/// <summary>Elf, dwarf, human: attribute points, a passive skill, and looks.</summary>
public sealed class CharacterRace : INamed
{
    private const string ElfBackSprite = "player_back_elf";

    public string Name { get; set; } = "";

    /// <summary>Its identifier and text key.</summary>
    [Authored("id")]
    public string raceName { get; set; } = "";

    [Authored("needsQuests"), Refers("quests")]
    public List<string> questPreRequesite { get; set; } = [];

    /// <summary>Only a grant unlocks it.</summary>
    [Authored]
    public bool explicitUnlock { get; set; }

    [Authored]
    public bool overrideCharacterBackSprite { get; set; }

    [Authored("spriteBehind")]
    public string raceBackBehindSprite { get; set; } = "";

    [Authored("spriteInFront")]
    public string raceBackFrontSprite { get; set; } = "";

    [Authored]
    public int body { get; set; }

    [Authored]
    public int senses { get; set; }

    [Authored]
    public int mind { get; set; }

    [Authored("passiveSkill"), Refers("skills")]
    public string PassiveSkillName { get; set; } = "";

    public Skill? passiveSkill { get; set; }

    public string TranslatedRaceName => Texts.Current.Get(raceName, "Characters");

    public bool IsUnlocked => explicitUnlock
        ? Scene.Current.Find<SaveManager>() is { IsReady: true } saves && saves.SharedSave.UnlockedRaces.Contains(raceName)
        : questPreRequesite.TrueForAll(GameManager.Instance.HasQuestEverBeenCompleted);

    public CharacterRace Copy() => (CharacterRace)MemberwiseClone();

    public void RestoreReferences(GameLibrary library) => passiveSkill = library.FindSkill(PassiveSkillName);

    /// <summary>The sprite behind or in front of the body; an elf's ears suit the hair and the hood.</summary>
    public string RaceSpriteForCharacter(PlayerCharacter character, bool behind)
    {
        var sprite = behind ? raceBackBehindSprite : raceBackFrontSprite;
        if (sprite != ElfBackSprite)
            return sprite;
        sprite += character.spriteName.ToLowerInvariant() switch
        {
            "labrat" => "black",
            "goth" => "white",
            _ => "",
        };
        return sprite + character.characterClass.className.ToLowerInvariant() switch
        {
            "thief" or "knight" or "barbarian" or "monk" or "ninja" => "_hoods-knight-barbarian",
            "paladin" => "_paladin",
            "mage" => "_mage",
            _ => "",
        };
    }
}
