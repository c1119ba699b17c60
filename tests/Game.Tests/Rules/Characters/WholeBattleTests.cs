/*
 * Pits up to five heroes of level 12, taken from the content's classes, against three of each
 * monster template in turn. The theory's number says how many classes to pass over, and also goes
 * to RollFreely. Fight plays the rounds and calls ActAtRandom whenever a hero has to act.
 */
namespace FiveChairs.Game.Tests;

/// <summary>The real classes against the real monsters, with every skill that they have: nothing fails, nothing hangs.</summary>
public sealed class WholeBattleTests
{
    private const int MostRounds = 100;

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    [InlineData(8)]
    public void Every_monster_fights_to_an_end(int firstClass)
    {
        using var game = new TestGame().RollFreely(firstClass);
        var library = game.UseContent();
        foreach (var type in library.PlayerClasses.Where(static type => type.Skills.Count > 0).Skip(firstClass).Take(5))
            game.Member(type, level: 12);
        game.Command(member => ActAtRandom(game, member));

        foreach (var template in library.MonsterTypes)
        {
            if (template is PlayerSummon)
                continue;
            foreach (var member in Party.Current.Players.Values)
            {
                // The same party meets each template, so those who fell against the last one are
                // raised before they are healed.
                member.IsDead = false;
                member.FullHeal();
            }

            MonsterManager.Current.Reset();
            for (var i = 0; i < 3; i++)
                MonsterManager.Current.AddMonster(template);
            Assert.True(MonsterManager.Current.MonstersAlive > 0, template.Name);
            Assert.True(game.Fight() <= MostRounds, $"{template.Name} fights for ever");
        }
    }

    private static void ActAtRandom(TestGame game, PlayerCharacter member)
    {
        var monster = MonsterManager.Current.GetFirstTargetableMonster()!; // else the turn is over
        var skill = member.Skills.FindAll(skill => skill.IsActivable && member.CanUseSkill(skill)).GetRandomItem();
        if (skill is not null && game.Dice.Next(0, 4) > 0)
        {
            member.StartUseSkill(skill);
            if (skill.TargetsParty && !skill.TargetsAll)
                Messenger.Send(new MessageChoosePlayer(Party.Current.GetAlivePlayers().GetRandomItem()!.SeatIndex)); // at least this one
        }

        // A skill may already have ended the turn; otherwise this choice is the target of the
        // started skill, or of a plain attack if none was started.
        if (!member.EndTurn)
            Messenger.Send(new MessageChooseMonster(monster.SeatIndex));
    }
}
