/*
 * Decides which monsters a slaying quest is about: MonstersOf says who can be met for it, Wants
 * who is one of its targets. The counting rules come from CountedKind.
 */
namespace FiveChairs.Game;

/// <summary>The party beats so many of a monster.</summary>
public sealed class SlayKind : CountedKind
{
    public override float IncreaseExperience => 0.5f;

    public override int LevelOf(Quest quest) => Quest.LevelOf(quest.What);

    public override string? PictureOf(Quest quest) => MonsterPictureOf(MonstersOf(quest).FirstOrDefault(""));

    public override QuestTask TaskOf(Quest quest) =>
        Hunt("Quest_Description_Battle_Details", GameLibrary.Instance.FindMonster(quest.What)?.CharacterName(quest.RemainingObjectives));

    public override IEnumerable<string> MonstersOf(Quest quest) => quest.WhatInMonstersThatDrop ? quest.MonstersThatDrop : [quest.What];

    /// <summary>
    /// Both ways count here, whatever WhatInMonstersThatDrop says, and case is ignored when
    /// comparing with What.
    /// </summary>
    public override bool Wants(Quest quest, Character monster) =>
        monster.Name.Equals(quest.What, StringComparison.OrdinalIgnoreCase) || quest.MonstersThatDrop.Contains(monster.Name);

    public override IEnumerable<string> Problems(Quest quest, ContentFolder content, TextFolder texts)
    {
        // A name is looked up in content only if MonstersOf would use it, and here its case has to
        // match.
        if (!quest.WhatInMonstersThatDrop && !content.Load<MonsterCharacter>("monsters").Any(monster => monster.Name == quest.What))
            yield return $"what is \"{quest.What}\", which is not in content/monsters";
        // An iterator can't return the base's problems as a whole, so they are passed on singly,
        // such as a howMany of 0.
        foreach (var problem in base.Problems(quest, content, texts))
            yield return problem;
    }
}
