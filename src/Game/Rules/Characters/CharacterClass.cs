namespace FiveChairs.Game;

/// <summary>Knight, mage, monk: attribute points and skills. Monsters have classes of their own.</summary>
public sealed class CharacterClass : INamed
{
    public string Name { get; set; } = "";

    /// <summary>Compared in lower case where sprites depend on it.</summary>
    [Authored("id")]
    public string className { get; set; } = "";

    [Authored("sprite"), Refers("sprites", Pattern = "class-back-{0}-fill")]
    public string classSprite { get; set; } = "";

    [Authored]
    public int body { get; set; }

    [Authored]
    public int senses { get; set; }

    [Authored]
    public int mind { get; set; }

    [Authored("boss")]
    public bool isBoss { get; set; }

    [Authored("skills"), Refers("skills")]
    public List<string> SkillNames { get; set; } = [];

    /// <summary>Templates.</summary>
    public List<Skill> skills { get; set; } = [];

    [Authored("needsQuests"), Refers("quests")]
    public List<string> questPreRequesite { get; set; } = [];

    [Authored("needsArticle")]
    public string magazineArticlePreRequisite { get; set; } = "";

    public string TranslatedClassName => Texts.Current.Get(Name, "Characters");

    public bool IsUnlocked => questPreRequesite.Count > 0
        ? questPreRequesite.TrueForAll(GameManager.Instance.HasQuestEverBeenCompleted)
        : magazineArticlePreRequisite.Length == 0 || GameManager.Instance.IsMagazineContentUnlocked(magazineArticlePreRequisite);

    /// <summary>Whether there is anything to unlock.</summary>
    public bool IsUnlockable => questPreRequesite.Count > 0 || magazineArticlePreRequisite.Length > 0;

    public CharacterClass Copy() => (CharacterClass)MemberwiseClone();

    public void RestoreReferences(GameLibrary library) => skills = [.. SkillNames.Select(library.FindSkill).OfType<Skill>()];
}
