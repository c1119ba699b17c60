namespace FiveChairs.Game.Tests;

public sealed class DamageForecastTests
{
    [Fact]
    public void The_damage_told_for_an_enemy_in_focus_is_what_a_blow_takes_from_it()
    {
        using var game = new TestGame().StartFight("Bat", "Bat", "Bat");
        var monsters = GameManager.Instance.MonsterManager.GetAllMonsters(includingDead: false);
        monsters.ForEach(static monster => monster.BaseResistDamage = 4);
        var member = TestGame.Menu.ActivePlayer!;
        var unseen = $"{member.AttackMin} - {member.AttackMax}";
        game.Strike(Key.Digit1);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        game.Advance(0.3f);
        var told = Words();
        Assert.DoesNotContain(unseen, told, StringComparison.Ordinal);
        member.DamageTarget(monsters[0], member.AttackMin, "", null);
        member.DamageTarget(monsters[1], member.AttackMax, "", null);
        Assert.Contains($"{monsters[0].LastDamageReceived} - {monsters[1].LastDamageReceived}", told, StringComparison.Ordinal);

        static string Words() => string.Join(' ', TestGame.Prompt.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.PlainText));
    }
}
