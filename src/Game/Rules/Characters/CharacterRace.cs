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

    /// <summary>Its people have skin of their own: each person is drawn anew for it, as "back-goth-deepling".</summary>
    [Authored("ownSkin")]
    public bool OverrideCharacterBackSprite { get; set; }

    /// <summary>Seen from behind: what lies below the back of a person.</summary>
    [Authored("backBelow"), Refers("art", Pattern = "{0}-fill")]
    public string RaceBackBehindSprite { get; set; } = "";

    /// <summary>Seen from behind: what lies over the back of a person.</summary>
    [Authored("backOver"), Refers("art", Pattern = "{0}-fill")]
    public string RaceBackFrontSprite { get; set; } = "";

    /// <summary>Seen from the front: what lies below the face.</summary>
    [Authored, Refers("art", Pattern = "{0}-fill")]
    public string FaceBelow { get; set; } = "";

    /// <summary>Seen from the front: what lies over the face.</summary>
    [Authored, Refers("art", Pattern = "{0}-fill")]
    public string FaceOver { get; set; } = "";

    /// <summary>Its pictures come in the colour of each person's skin.</summary>
    [Authored]
    public bool MatchesSkin { get; set; }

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

    /// <summary>What its people have on their backs, below or over their own; empty when there is nothing.</summary>
    public string RaceSpriteForCharacter(PlayerCharacter character, bool behind) =>
        InSkin(behind ? RaceBackBehindSprite : RaceBackFrontSprite, character.Skin);

    /// <summary>A picture of this race, in the colour of somebody's skin.</summary>
    public string InSkin(string picture, string skin) => MatchesSkin && picture.Length > 0 && skin.Length > 0 ? $"{picture}-{skin}" : picture;

    /// <summary>The picture of a person among its people.</summary>
    /// <param name="side">"back" or "face".</param>
    public string PictureOf(string person, string side) =>
        OverrideCharacterBackSprite ? $"{side}-{person}-{RaceName.ToLowerInvariant()}" : $"{side}-{person}";

    public CharacterRace Copy() => (CharacterRace)MemberwiseClone();

    public void RestoreReferences(GameLibrary library) => PassiveSkill = library.FindSkill(PassiveSkillName);
}
