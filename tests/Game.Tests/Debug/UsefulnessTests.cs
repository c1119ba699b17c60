/*
 * Checks the figures that Usefulness gives for items: a finite worth for every attribute type, and
 * a gain that takes into account what the member would lose by equipping the item.
 */
namespace FiveChairs.Game.Tests;

public class UsefulnessTests
{
    [Fact]
    public void Whatever_a_thing_gives_is_good_for_something_or_for_nothing()
    {
        using var game = new TestGame();
        var member = game.Member();
        // Rules out NaN and infinity; zero and negative worth pass.
        Assert.All(Enum.GetValues<ItemAttributeType>(), type => Assert.True(float.IsFinite(Usefulness.WorthOf(new ItemAttribute { Type = type, IntValue = 1, FloatValue = 0.1f }, member))));
    }

    [Fact]
    public void A_thing_gains_what_it_gives_less_what_comes_off_for_it()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Pot Lid", 1), ("Wooden Ruler", 2));
        var member = Party.Current.Players.Values[0];
        var lid = GainOf("Pot Lid");
        // A held lid ends the bonus of 2 for empty hands, so its gain drops by 2. The last
        // argument below is the precision in decimal places.
        TestGame.Skill(member, "Empty hands", effects: [(SkillsEnum.DamageBonusEmptyHand, 2)]).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        Assert.Equal(lid - 2, GainOf("Pot Lid"), 2);

        member.Equip(TestGame.Thing("Wooden Ruler"), 0);
        // Measured while only the ruler would come off, for comparison once the lid is worn too.
        var forBothHands = GainOf("Crossbow of Patience");
        member.Equip(TestGame.Thing("Pot Lid"), 1);
        Assert.Equal(0, GainOf("Pot Lid")); // the same again
        Assert.True(GainOf("Tea Tray") > 0);
        Assert.True(GainOf("Crossbow of Patience") < forBothHands, "Ruler and lid go for it");

        float GainOf(string thing) => Usefulness.GainOf(TestGame.Thing(thing), member);
    }
}
