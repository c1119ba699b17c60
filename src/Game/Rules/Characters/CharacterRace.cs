namespace FiveChairs.Game;

/// <summary>Elf, dwarf, human: attribute points and a passive skill.</summary>
public sealed class CharacterRace : INamed
{
    public string Name { get; set; } = "";

    /// <summary>Its identifier and text key.</summary>
    [Authored("id")]
    public string RaceName { get; set; } = "";

    [Authored("needsQuests"), Refers("quests")]
    public List<string> QuestPreRequisite { get; set; } = [];

    /// <summary>Only a grant unlocks it.</summary>
    [Authored]
    public bool ExplicitUnlock { get; set; }

    [Authored]
    public int Body { get; set; }

    [Authored]
    public int Senses { get; set; }

    [Authored]
    public int Mind { get; set; }

    [Authored("passiveSkill"), Refers("skills")]
    public string PassiveSkillName { get; set; } = "";

    public Skill? PassiveSkill { get; set; }

    public string TranslatedRaceName => NameOf(null);

    public string NameOf(Character? person) => PlayerCharacter.Title(RaceName, person);

    public bool IsUnlocked => ExplicitUnlock
        ? SaveManager.Shared?.UnlockedRaces.Contains(RaceName) == true
        : QuestPreRequisite.TrueForAll(QuestBook.Current.HasQuestEverBeenCompleted);

    public CharacterRace Copy() => (CharacterRace)MemberwiseClone();

    public void RestoreReferences(GameLibrary library) => PassiveSkill = library.FindSkill(PassiveSkillName);
}
