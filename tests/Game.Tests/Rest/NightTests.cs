/*
 * Checks the rules of a night's rest without its screen: healing in ticks, the risk of an attack,
 * and the attack itself. Night is handed neither party nor place, so each test first seats its
 * members in a fresh TestGame. Where monsters matter, a place is made known and entered before
 * Night is asked.
 */
namespace FiveChairs.Game.Tests;

public class NightTests
{
    [Fact]
    public void A_night_heals_a_tenth_each_time_until_everybody_is_well()
    {
        using var game = new TestGame();
        game.PlayThrough(0);
        var (hurt, dead, guest) = (game.Member(), game.Member("Oswin"), game.Member("Ada"));
        Party.Current.Players.Remove(guest.SeatIndex);
        Party.Current.TavernPlayers.Add(guest);
        dead.Die();
        // 15 % is missing, rounded up. One tick of a tenth can't close that and two can, so the
        // night has to be over at exactly the second Tick.
        hurt.HpTarget = hurt.MaxHP - (int)MathF.Ceiling(hurt.MaxHP * 0.15f);
        guest.HpTarget = 1;

        var night = Night.Begin();
        Assert.Equal((guest.MaxHP, 2), (guest.HpTarget, SaveManager.Instance.CampaignSave!.CampaignDuration)); // a day later
        night.Tick();
        Assert.False(night.IsOver);
        night.Tick();
        Assert.True(night.IsOver);
        Assert.Equal((hurt.MaxHP, 0), (hurt.HpTarget, dead.HpTarget));
    }

    [Theory]
    [InlineData(true, 0.64f)] // 16 to 20, and 18 to 20: 0.75 * 0.85
    [InlineData(false, null)]
    public void The_risk_of_an_attack_is_known_before(bool isWild, float? risk)
    {
        using var game = new TestGame();
        game.PlayThrough(0);
        game.Member(senses: 4);
        game.Member("Oswin", senses: 2);
        // The dead must add no factor of their own: the product stays 0.75 * 0.85 = 0.6375, which
        // rounds to 0.64.
        var dead = game.Member("Ada");
        dead.Die();
        TestGame.Know(new Place { Name = "Glade", Monsters = isWild ? ["Boar"] : [] });
        Journey.Current.ChangePlace("Glade", changeMusic: false);
        Assert.Equal(risk, Night.AttackRisk is { } known ? MathF.Round(known, 2) : null);
    }

    [Theory]
    [InlineData(true, new[] { false, true }, false)]
    [InlineData(true, new[] { false, false }, true)]
    [InlineData(false, new[] { false, false }, false)] // by whom?
    public void Who_is_not_watched_over_is_attacked_where_monsters_live(bool isWild, bool[] successes, bool isAttacked)
    {
        using var game = new TestGame();
        game.PlayThrough(0);
        game.Member();
        TestGame.Know(new Place { Name = "Glade", Monsters = isWild ? ["Boar"] : [] });
        Journey.Current.ChangePlace("Glade", changeMusic: false);
        var night = Night.Begin();
        Assert.False(night.IsAttacked);
        // One success among the watchers is enough to prevent the attack. If all fail, it still
        // takes a place with monsters.
        night.Watch(successes);
        Assert.Equal(isAttacked, night.IsAttacked);
    }
}
