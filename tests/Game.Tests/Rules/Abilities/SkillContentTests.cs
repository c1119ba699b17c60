using System.Text.RegularExpressions;

namespace FiveChairs.Game.Tests;

public sealed partial class SkillContentTests
{
    [Fact]
    public void All_skills_keep_the_rules_and_have_their_texts()
    {
        using var game = new TestGame();
        var content = new ContentFolder(TestGame.ContentFolder);
        var skills = content.Load<Skill>("skills").ToDictionary(skill => skill.Name);
        Assert.Empty(content.Problems);
        Assert.Contains("Regen", skills.Keys);
        Assert.Empty(skills.Values.SelectMany(skill => skill.Problems(skills.GetValueOrDefault).Select(problem => $"{skill.Name}: {problem}")));

        _ = game.Table; // brings the texts
        game.Library.Add(skills.Values.Select(skill => skill.Copy()));
        game.Library.skills.ForEach(skill => skill.RestoreReferences(game.Library));
        var owner = game.Member();
        List<string> complaints = [];
        foreach (var skill in game.Library.skills.Where(skill => !skill.ActivatedViaCallback))
        {
            skill.caster = owner;
            var texts = skill.MaxLevel > 1 && Texts.Current.Has("Skill_" + skill.Name, "Skills")
                ? [skill.SkillName, skill.Description, skill.UpgradeDescription]
                : new[] { skill.SkillName, skill.Description };
            complaints.AddRange(texts.Where(text => Texts.IsMissing(text) || LeftTag().IsMatch(text)));
        }

        Assert.Empty(complaints);
    }

    [Fact]
    public void Misuse_is_told_with_what_would_be_right()
    {
        using var game = new TestGame();
        var skill = new Skill { Name = "Odd", performAttack = true, attributeRollDamage = true, TargetRandomEnemy = true, CallbackSkillNames = ["Loose"] };
        Assert.Equal(4, skill.Problems(name => name == "Loose" ? new Skill() : null).Count());
    }

    // Conditions aren't loaded here; all other tags must have become numbers.
    [GeneratedRegex(@"\[(?!-\]|30ffa1\]|Condition\])[^\]]+\]")]
    private static partial Regex LeftTag();
}
