/*
 * Plays a night's rest through the screens: a button starts it, the Rest screen goes on by itself,
 * and it ends in the menu or, in an unguarded camp, in a fight. Each test starts a campaign,
 * presses Button-Inn or Button-Rest and lets game time pass until the next screen is there. The
 * camp test provides Watch as the party's dice, so the outcome of the guard is settled beforehand.
 */
namespace FiveChairs.Game.Tests;

public class RestScreenTests
{
    private static PanelStates Screen => ScreenHelper.Instance.CurrentPanelState;

    [Fact]
    public void A_night_at_the_inn_heals_all_but_the_dead_and_leads_back_to_the_menu()
    {
        using var game = new TestGame().StartCampaign();
        var (hurt, dead) = (Party.Current.Players[1]!, Party.Current.Players[3]!);
        (hurt.HpTarget, hurt.MpTarget) = (1, 0);
        // Far more than anybody's health, so that this member is dead before the night begins and
        // must still be so in the morning.
        dead.ApplyDamage(9999, armorPiercing: true);
        game.Press("Button-Inn");
        Assert.Equal(PanelStates.Rest, Screen);
        game.Strike(Key.Escape);
        game.Advance(0.2f);
        Assert.Equal(PanelStates.Rest, Screen); // nobody leaves meanwhile
        Assert.DoesNotContain(HUD.Instance!.PlayerHUDs, static portrait => portrait.Button.IsEnabled);

        game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the morning", 5);
        Assert.Equal((hurt.MaxHP, hurt.MaxMP), (hurt.HpTarget, hurt.MpTarget));
        Assert.True(dead is { IsDead: true, HpTarget: 0 });
        // The morning must be in the save too, not only in the running game. Saved characters are
        // found by their seat, as their order in the list isn't relied on.
        Assert.Equal(hurt.MaxHP, SaveManager.Instance.CampaignSave!.TableCharacters.First(saved => saved.Position == hurt.SeatIndex).Health);
        Assert.All(HUD.Instance.PlayerHUDs, static portrait => Assert.True(portrait.Button.IsEnabled));
        game.Press("Button-Battle");
    }

    [Fact]
    public void Whoever_went_to_bed_at_night_gets_up_in_the_morning()
    {
        using var game = new TestGame().StartCampaign();
        // Tells the listeners of a new terrain directly, so the room turns dark without a fight or
        // a skill that would bring it.
        BattleEvents.Current.TerrainAdded.Tell(static listener => listener(new() { Name = "Howling Moon" }));
        game.Advance(1.5f);
        Assert.True(IsDark);
        game.Press("Button-Inn");
        game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the morning", 5);
        game.Advance(1);
        Assert.False(IsDark);
    }

    [Theory]
    [InlineData(0, 3.65)] // 3 to read the tip, 0.65 until it is day
    [InlineData(0.85f, 3.65)]
    public void Nobody_sleeps_longer_than_it_takes_to_heal_and_to_read(float wounds, double seconds)
    {
        using var game = new TestGame().StartCampaign();
        // With wounds of 0 all are well; with 0.85 they keep about 15 % of their health. Both must
        // take the same time, so healing has to fit into the time for reading.
        foreach (var member in Party.Current.Players.Values)
            member.HpTarget = member.MaxHP - (int)(member.MaxHP * wounds);
        var start = Clock.Current.Game;
        game.Press("Button-Inn");
        game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the morning", 5);
        Assert.InRange(Clock.Current.Game - start, seconds, seconds + 0.2);
    }

    [Fact]
    public void A_book_that_is_read_in_the_night_stays_open()
    {
        using var game = new TestGame().StartCampaign();
        game.Press("Button-Inn");
        ScreenHelper.Instance.Trigger(PanelStates.Bestiary);
        // Longer than the 3.65 s a night takes, so the morning comes due while the book is open
        // and must not close it.
        game.Advance(4);
        Assert.Equal(PanelStates.Bestiary, Screen);
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the morning", 5);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_camp_is_attacked_when_nobody_keeps_watch(bool isWatched)
    {
        using var game = new TestGame().StartCampaign();
        // The first roll fails in both cases, so the second alone decides: a single success keeps
        // the camp from being attacked.
        game.Scene.Provide<IPartyDice>(new Watch([false, isWatched]));
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(3); // the place changes, and nobody can press anything meanwhile
        game.Press("Button-Rest");
        Assert.Equal(PanelStates.Rest, Screen);
        if (isWatched)
        {
            game.Until(() => game.Scene.Root.AllBelow<Sprite>(hiddenToo: false).Any(static plate => plate.Name == "Tip's plate"), "the tip", 3);
            // Counted from the moment the plate is seen, not from the start of the rest, because
            // the throw of the guard takes time before it.
            game.Advance(2);
            Assert.Equal(PanelStates.Rest, Screen); // so long it can be read
            game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the morning", 8);
            Assert.DoesNotContain(game.Scene.Root.AllBelow<Sprite>(), static sprite => sprite.Name == "Firefly"); // each camp has its own
            return;
        }

        game.Until(static () => Screen == PanelStates.Popup, "the alarm", 8);
        game.Press("Button-Ok");
        // Before the fight, any light ends the waiting early; the next assertion then fails, as
        // the screen isn't BattleMode yet. Only a room that stays dark right up to the fight
        // passes.
        game.Until(static () => Screen != PanelStates.BattleMode ? !IsDark : true, "the fight, without a glimpse of the sun", 5);
        Assert.Equal(PanelStates.BattleMode, Screen);
        game.Advance(1.5f);
        Assert.True(IsDark);
        Assert.True(MonsterManager.Current.MonstersAlive > 0);
        Assert.Equal(PanelStates.BattleMode, Screen);

        // Leaving in the middle of the fight and continuing from slot 0 must lead back into it,
        // with the night still around it.
        GameManager.Instance.ExitGame(save: true);
        game.Advance(1);
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // just left
        game.Until(static () => Screen == PanelStates.BattleMode, "the same fight", 12);
        Assert.True(IsDark);
    }

    /// <summary>
    /// Night is recognized by its tint: the light of the room has more blue than red.
    /// </summary>
    private static bool IsDark => ScreenHelper.Instance.GetScreen<RoomBackground>()!.Light is var light && light.B > light.R;

    /// <summary>
    /// Dice with a known outcome: they check that the guard is a throw on Senses, let a second pass
    /// as a real throw would take time, and then hand over the given successes. A throw to flee has
    /// no place in a rest and ends the test with an exception.
    /// </summary>
    private sealed class Watch(IReadOnlyList<bool> successes) : IPartyDice
    {
        public IEnumerator<Wait> RollPartyDices(
            AttributeRollType rollType, int[]? rollBonuses, float singleDieDuration, bool useLabelEffects, Action<IReadOnlyList<bool>> rolled, bool isDungeonTrap = false)
        {
            Assert.Equal(AttributeRollType.Senses, rollType);
            yield return Wait.Seconds(1);
            rolled(successes);
        }

        public IEnumerator<Wait> RollPartyDicesDamageWhenFailed(AttributeRollType rollType, int[] rollBonuses, float singleDieDuration, bool useLabelEffects) =>
            throw new NotSupportedException("Nobody flees from a bed.");
    }
}
