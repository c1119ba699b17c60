namespace FiveChairs.Game;

/// <summary>Elf, dwarf, human: attribute points and a passive skill.</summary>
public sealed class CharacterRace : INamed
{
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
        ? SaveManager.Shared?.UnlockedRaces.Contains(raceName) == true
        : questPreRequesite.TrueForAll(GameManager.Instance.HasQuestEverBeenCompleted);

    public CharacterRace Copy() => (CharacterRace)MemberwiseClone();

    public void RestoreReferences(GameLibrary library) => passiveSkill = library.FindSkill(PassiveSkillName);
}
