/*
 * Measures in game time how long monsters keep the player from acting, and checks how equal
 * neighbours are gathered into one volley. LongestWait plays twelve party turns, always taking
 * cover, and listens to TurnStarted to time each stretch from the first monster's turn to the next
 * turn of anyone else. The two theories hold the longest stretch against the same limit, once as
 * the fight comes and once with ailments renewed before each party turn. The last test steps
 * through an order of its own instead of playing.
 */
namespace FiveChairs.Game.Tests;

public sealed class PaceTests
{
    private const float LongestWaitSeconds = 5;

    [Theory]
    [InlineData("Mushroom", "Mushroom", "Mushroom", "Mushroom", "Mushroom")] // all have to resist each cloud
    [InlineData("Wolf", "Wolf", "Wolf", "Wolf", "Wolf", "Wolf", "Wolf")]
    [InlineData("Skeleton", "Skeleton", "Skeleton", "Skeleton", "Ghost", "Zombie", "Vampire Bat")]
    [InlineData("Bandit", "Goblin", "Boar", "Spider", "Cultist", "Robot", "Bat")]
    [InlineData("Eye Lord")] // calls as many as the table holds
    [InlineData("Prototype Zero", "Robot", "Robot")]
    [InlineData("Deno Fevil", "Invigilator", "Invigilator", "Invigilator")] // he acts several times, and all throw dice each time
    [InlineData("Last Line", "Toll Collector")] // five times
    public void Enemies_never_keep_the_player_waiting_over_five_seconds(params string[] monsters)
    {
        using var game = new TestGame().StartFight(monsters);
        // The lower bound catches a measurement that saw no monster act, since the result would
        // then be 0.
        Assert.InRange(LongestWait(game, static () => { }), 0.5, LongestWaitSeconds);
    }

    [Theory]
    [InlineData("Mushroom", "Mushroom", "Mushroom", "Mushroom", "Mushroom")]
    [InlineData("Bandit", "Goblin", "Boar", "Spider", "Bat")]
    public void Nor_do_the_dice_of_their_ailments(params string[] monsters)
    {
        using var game = new TestGame().RollFreely().StartFight(monsters);
        Assert.InRange(LongestWait(game, PoisonAll), 0.5, LongestWaitSeconds);

        // Runs before each of the twelve turns, so ailments that have worn off or been resisted
        // are there again.
        static void PoisonAll()
        {
            foreach (var monster in MonsterManager.Current.GetAllMonsters(includingDead: false))
            {
                foreach (var ailment in (string[])["Poison", "Burn", "Wound"])
                    Condition.Create(monster, GameLibrary.Instance.FindCondition(ailment)!, 1); // content has them
            }
        }
    }

    /// <summary>
    /// Returns the longest wait in seconds of the game clock, not of real time.
    /// </summary>
    private static double LongestWait(TestGame game, Action beforeTurn)
    {
        // Without damage nobody falls to a blow, so the fight can last for all the turns measured.
        Cheats.IgnoreAllDamage = true;
        var longest = 0d;
        // Null as long as no monster has acted since the last turn of somebody else.
        double? since = null;
        BattleEvents.Current.TurnStarted += Follow;
        for (var turn = 0; turn < 12; turn++)
        {
            beforeTurn();
            game.Strike(Key.Digit6); // takes cover
            // The menu must be seen closed first. AwaitMenu would otherwise return at once on the
            // menu that is still open.
            game.Until(static () => !TestGame.Menu.IsActiveInScene, "the end of the turn");
            game.AwaitMenu();
        }

        return longest;

        void Follow(Character character)
        {
            if (character is MonsterCharacter)
            {
                // Keeps the start of the first monster in a row: with monsters starting at 10 and
                // 11.5 and a party member at 14, the wait is 4 seconds and not 2.5.
                since ??= Clock.Current.Game;
                return;
            }

            // The subtraction binds before the ??, so without a monster's turn in between the
            // whole difference is null and counts as 0.
            longest = Math.Max(longest, Clock.Current.Game - since ?? 0);
            since = null;
        }
    }

    [Fact]
    public void Neighbours_of_one_kind_act_together()
    {
        using var game = new TestGame().StartFight("Wolf", "Wolf", "Bat", "Wolf");
        var (order, pace) = (BattleManager.Instance!.Initiative, BattleManager.Instance.Pace);
        order.Reset();
        // False sorts before true and equal keys keep their order, so the three wolves come first
        // and the bat last, whatever their places on the table.
        order.AddCharacters(MonsterManager.Current.GetAllMonsters(includingDead: false).OrderBy(static monster => monster.Name == "Bat"));
        List<int> volleys = [];
        for (var turn = 0; turn < 4; turn++)
        {
            order.NextTurn();
            pace.Begin(order);
            volleys.Add(pace.Volley.Count);
        }

        // A volley counts the one whose turn it is and the equals right behind: three wolves, then
        // two, then one, then the bat alone. Begin itself moves nobody on, as each NextTurn goes a
        // single step.
        Assert.Equal([3, 2, 1, 1], volleys);
        Assert.False(DelayManager.Instance.IsInVolley);
    }
}
