/*
 * Turns a monster and the party's knowledge of it into the texts of one page, with "???" for facts
 * not yet learnt. The constructor does the work: it takes the facts revealed at the entry's level,
 * initialises a copy of the template, reads the copy and destroys it. IfKnown, ReadAttributes,
 * DescribeVulnerabilities and Abilities all consult _revealed, so it has to be filled first. The
 * page is a snapshot: later kills don't change it, and a new one has to be made.
 */
using System.Globalization;
using static FiveChairs.Game.MonsterManual;

namespace FiveChairs.Game;

/// <summary>What the party can read about a monster, with its numbers as they are in this campaign.</summary>
public sealed class MonsterManualPage
{
    public const string Unrevealed = "???";

    private readonly HashSet<RevealableInformation> _revealed;
    /// <summary>
    /// Holds known attributes only; Body, Senses and Mind fall back to "???" for a missing one.
    /// </summary>
    private readonly Dictionary<string, string> _attributes = [];

    public MonsterManualPage(MonsterManualEntry entry, MonsterCharacter template)
    {
        // Knowledge adds up: level 2 gives the facts of levels 0, 1 and 2, so damage as well as
        // health and size.
        _revealed = [.. GetRevealedInformation(entry.EntryLevel)];
        (KillCount, LevelProgress) = (entry.KillCount, entry.OverAllProgress());
        // Only an initialised monster knows its strength.
        var monster = (MonsterCharacter)template.Copy();
        // Done to the copy, not to the template that was passed in.
        monster.InitializeMonster();
        (Name, MonsterType, Picture) = (monster.CharacterName(1), monster.MonsterTypeLocalized, template.BaseSpriteName);
        Size = IfKnown(RevealableInformation.Size, () => $"{monster.Size}");
        Level = IfKnown(RevealableInformation.Level, () => $"{monster.Level}");
        // The key uses the monster's Name, not the translated name that the page shows.
        Description = IfKnown(RevealableInformation.Description, () => Texts.Current.Get("Monster_Desc_" + monster.Name, "Monsters"));
        Health = IfKnown(RevealableInformation.Health, () => Number(monster.MaxHP));
        Damage = IfKnown(RevealableInformation.Damage, () => $"{Number(monster.AttackMin)}-{Number(monster.AttackMax)}");
        Critical = IfKnown(RevealableInformation.Critical, () => Texts.Current.Language.Percent($"{monster.CriticalChance}"));
        // Before the party knows the critical effects, a monster with ailments gets the same
        // general text as one without, so the text gives nothing away.
        var hasAilments = _revealed.Contains(RevealableInformation.CriticalEffects) && monster.CriticalConditions.Count > 0;
        CriticalDesc = Texts.Current.Get(hasAilments ? "MonsterManual_Desc_Critical" : "CharacterStats_Desc_Critical");
        DamageResistance = IfKnown(RevealableInformation.DamageResistance, () => Number(monster.ResistDamage));
        Vulnerabilities = IfKnown(RevealableInformation.Vulnerabilities, () => Number(monster.Vulnerabilities.Count));
        VulnerabilitiesDesc = DescribeVulnerabilities(monster);
        SoftSpotText = IfKnown(RevealableInformation.SoftSpot, static () => Texts.Current.Get("MonsterManual_SoftSpot_Desc"));
        ReadAttributes(monster);
        // The spread runs the iterator to its end here. Kept as a lazy sequence, it would read the
        // copy after Destroy.
        SpecialAbilities = [.. Abilities(monster)];
        // Stays last, since everything above reads from the copy.
        monster.Destroy();
    }

    public string Name { get; }

    public string MonsterType { get; }

    /// <summary>Its sprite's name.</summary>
    public string Picture { get; }

    public string Size { get; }

    public string Level { get; }

    public string Description { get; }

    public string Health { get; }

    public string Damage { get; }

    public string Critical { get; }

    /// <summary>With some monsters' hits come ailments; the page tells once the party knows them.</summary>
    public string CriticalDesc { get; }

    public string DamageResistance { get; }

    /// <summary>How many skills it is vulnerable to.</summary>
    public string Vulnerabilities { get; }

    public string VulnerabilitiesDesc { get; }

    public string SoftSpotText { get; }

    public string Body => _attributes.GetValueOrDefault(nameof(Body), Unrevealed);

    public string Senses => _attributes.GetValueOrDefault(nameof(Senses), Unrevealed);

    public string Mind => _attributes.GetValueOrDefault(nameof(Mind), Unrevealed);

    public int KillCount { get; }

    /// <summary>How full the page is, 0 to 1.</summary>
    public float LevelProgress { get; }

    /// <summary>
    /// True from level 7 on, the same level at which GetSoftSpotBonus starts to give its damage.
    /// </summary>
    public bool CanShowSoftSpot => _revealed.Contains(RevealableInformation.SoftSpot);

    public List<AbilityEntry> SpecialAbilities { get; }

    /// <summary>
    /// The text is built only for a known fact; otherwise the function isn't called.
    /// </summary>
    private string IfKnown(RevealableInformation fact, Func<string> text) => _revealed.Contains(fact) ? text() : Unrevealed;

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    // The weakest attribute is found out first.
    private void ReadAttributes(MonsterCharacter monster)
    {
        (string Name, int Value)[] attributes = [(nameof(Mind), monster.Mind), (nameof(Senses), monster.Senses), (nameof(Body), monster.Body)];
        // These are paired with rising values, so HighestAttribute, learnt at level 4, belongs to
        // the smallest number. With Mind 3, Body 5 and Senses 8, level 4 shows Mind, level 5 adds
        // Body and level 6 Senses.
        RevealableInformation[] facts = [RevealableInformation.HighestAttribute, RevealableInformation.AverageAttribute, RevealableInformation.LowestAttribute];
        // Equal values keep the order of the array: Mind, Senses, Body.
        foreach (var (attribute, fact) in attributes.OrderBy(static one => one.Value).Zip(facts))
        {
            if (_revealed.Contains(fact))
                _attributes[attribute.Name] = Number(attribute.Value);
        }
    }

    private string DescribeVulnerabilities(MonsterCharacter monster)
    {
        if (!_revealed.Contains(RevealableInformation.Vulnerabilities))
            return Texts.Current.Get("CharacterStats_Desc_Vulnerabilities");
        // Comes after the check for knowledge, so that "none" isn't told too early.
        if (monster.Vulnerabilities.Count == 0)
            return Texts.Current.Get("MonsterManual_Vulnerabilities_None");
        var skills = Helper.Listed(monster.Vulnerabilities.Select(static skill => skill.SkillName));
        return Texts.Current.Language.Sentences(Texts.Current.Get("MonsterManual_Vulnerabilities_Some"), skills);
    }

    /// <summary>
    /// Unknown abilities still yield a hidden entry, so the reader sees how many there are, but not
    /// which.
    /// </summary>
    private IEnumerable<AbilityEntry> Abilities(MonsterCharacter monster)
    {
        foreach (var condition in monster.CriticalConditions)
        {
            // 0 for a condition without damage of its own; AbilityEntry.Of then gives the name
            // without a number.
            var damage = monster.CriticalConditionDamages.GetValueOrDefault(condition);
            yield return IfRevealed(RevealableInformation.CriticalEffects, () => AbilityEntry.Of(condition, damage));
        }

        var secondHalf = monster.SecondHalf;
        foreach (var skill in monster.Skills)
            yield return IfRevealed(RevealableInformation.SpecialAbilities, () => AbilityEntry.Of(skill, secondHalf.Contains(skill)));
        // One entry, however many shapes there are.
        if (monster.Shapes.Count > 0)
            yield return IfRevealed(RevealableInformation.SpecialAbilities, ShapeChange);
        // A single attack is nothing special; from two on, the count goes into the text.
        if (monster.NumberOfAttacks > 1)
            yield return Special("Double Attack", monster.NumberOfAttacks);
        if (monster.ScaleMonsterLevel)
            yield return Special("Scaling");

        static AbilityEntry ShapeChange()
        {
            var entry = AbilityEntry.Of("Shapechange");
            var wear = Texts.Current.Get("Skill_Monster_Shapechange_Wear", "Skills");
            // The record is copied with a longer description; its name and sprite stay.
            return entry with { Description = Texts.Current.Language.Sentences(entry.Description, wear) };
        }

        AbilityEntry IfRevealed(RevealableInformation fact, Func<AbilityEntry> entry) => _revealed.Contains(fact) ? entry() : AbilityEntry.Hidden;

        AbilityEntry Special(string name, int times = 1) => IfRevealed(RevealableInformation.SpecialAbilities, () => AbilityEntry.Of(name, times));
    }
}
