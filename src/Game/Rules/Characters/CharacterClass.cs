/*
 * Describes a character class as content defines it: attribute points, skills and what unlocks it.
 * Skills are authored as names, and RestoreReferences turns these into templates from the library;
 * until then Skills is empty.
 */
namespace FiveChairs.Game;

/// <summary>Knight, mage, monk: attribute points and skills. Monsters have classes of their own.</summary>
public sealed class CharacterClass : INamed
{
    public string Name { get; set; } = "";

    /// <summary>Compared in lower case where sprites depend on it.</summary>
    [Authored("id")]
    public string ClassName { get; set; } = "";

    [Authored("sprite"), Refers("art", Pattern = "class-back-{0}-fill")]
    public string ClassSprite { get; set; } = "";

    [Authored]
    public int Body { get; set; }

    [Authored]
    public int Senses { get; set; }

    [Authored]
    public int Mind { get; set; }

    [Authored("boss")]
    public bool IsBoss { get; set; }

    [Authored("skills"), Refers("skills")]
    public List<string> SkillNames { get; set; } = [];

    /// <summary>Templates.</summary>
    public List<Skill> Skills { get; set; } = [];

    [Authored("needsQuests"), Refers("quests")]
    public List<string> QuestPreRequisite { get; set; } = [];

    [Authored("needsArticle")]
    public string MagazineArticlePreRequisite { get; set; } = "";

    public string TranslatedClassName => NameOf(null);

    public string NameOf(Character? person) => PlayerCharacter.Title(Name, person);

    /// <summary>
    /// Quests take precedence: once any are listed, all must have been completed and the article
    /// isn't looked at. Without quests the article decides, and with neither the class is open from
    /// the start.
    /// </summary>
    public bool IsUnlocked => QuestPreRequisite.Count > 0
        ? QuestPreRequisite.TrueForAll(QuestBook.Current.HasQuestEverBeenCompleted)
        : MagazineArticlePreRequisite.Length == 0 || MagazineInfo.IsMagazineContentUnlocked(MagazineArticlePreRequisite);

    /// <summary>Whether there is anything to unlock.</summary>
    public bool IsUnlockable => QuestPreRequisite.Count > 0 || MagazineArticlePreRequisite.Length > 0;

    /// <summary>
    /// Reads the resolved templates, so it is false until RestoreReferences has run.
    /// </summary>
    public bool HealsOthers => Skills.Exists(static skill => skill.HealsOthers);

    /// <summary>
    /// A shallow copy: its lists are the same objects as here, so adding to one would show in both.
    /// </summary>
    public CharacterClass Copy() => (CharacterClass)MemberwiseClone();

    /// <summary>
    /// Names the library doesn't find are dropped. The list is replaced, not extended, so a second
    /// call makes no duplicates.
    /// </summary>
    public void RestoreReferences(GameLibrary library) => Skills = [.. SkillNames.Select(library.FindSkill).OfType<Skill>()];
}
