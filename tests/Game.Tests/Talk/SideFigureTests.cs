/*
 * Tests the figures that NPCScreen places beside or in front of the table. A dragon shown as an
 * enemy during a quest stands in the centre and changes the background, and Close brings the
 * former one back unless the dragon is still to be fought. Other tests cover figures that vanish
 * with a change of place and the pictures used when the atlas lacks one.
 */
namespace FiveChairs.Game.Tests;

public class SideFigureTests
{
    private static string Sky => ScreenHelper.Instance.GetScreen<RoomBackground>()!.Place;

    private static NPCScreen Figures => NPCScreen.Instance!; // the whole game has it

    [Fact]
    public void A_dragon_brings_its_sky_and_takes_it_along()
    {
        using var game = new TestGame().StartCampaign();
        game.Advance(3);
        var before = Sky;
        // The first argument picks the side, true for left and false for right. It has no effect
        // once the dragon takes the centre.
        Figures.ShowNpc(true, "ice-dragon", isEnemy: true);
        Assert.True(Figures.Left.Active); // without a quest it is a guest like any other
        Assert.Equal(before, Sky);

        // A quest of type Credits counts like no quest at all: the dragon stands at the side and
        // the sky stays.
        QuestBook.Current.CurrentQuest = new() { QuestType = QuestType.Credits };
        Figures.ShowNpc(false, "ice-dragon", isEnemy: true);
        Assert.True(Figures.Right.Active); // at the end, too

        QuestBook.Current.CurrentQuest = new();
        Figures.ShowNpc(true, "ice-dragon", isEnemy: true);
        Assert.True(Figures.Center.Active);
        Assert.Equal("place-dragonvoid", Sky);
        Figures.Close();
        Assert.Equal(before, Sky);
        Assert.Empty(Figures.ShownFigures);
    }

    [Fact]
    public void A_dragon_that_is_still_to_be_fought_keeps_its_sky()
    {
        using var game = new TestGame().StartCampaign();
        var dragon = GameLibrary.Instance.MonsterTypes.First(monster => monster.SpriteName.Contains("dragon", StringComparison.Ordinal));
        // Naming the dragon among the battles is what makes Close leave its sky in place.
        QuestBook.Current.CurrentQuest = new() { BattleNames = [dragon.Name] };
        Figures.ShowNpc(false, dragon.SpriteName, isEnemy: true);
        Figures.Close();
        Assert.Equal("place-dragonvoid", Sky);
    }

    [Fact]
    public void People_of_a_place_stay_behind_when_the_party_leaves_it()
    {
        using var game = new TestGame().StartCampaign();
        game.Advance(3);
        Figures.ShowNpc(true, "npc_farmer", isEnemy: false);
        Assert.Single(Figures.ShownFigures);
        // Nobody calls Close here; the change of place alone must clear the figures.
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
        Assert.Empty(Figures.ShownFigures);
    }

    [Fact]
    public void Somebody_whose_picture_is_missing_has_a_stand_in()
    {
        using var game = new TestGame();
        // With an empty atlas no picture is found, so an enemy becomes a bandit and anybody else
        // npc_ms_bling. The name emptysprite is an exception and gives the empty sprite.
        game.Scene.Provide(new Atlas([]));
        game.Expected.AddRange(["atlas doesn't contain sprite: ", "Using place holder sprite"]);
        Assert.Equal("bandit-idle-1", NPCScreen.PictureOf("Nobody", isEnemy: true));
        Assert.Equal("npc_ms_bling", NPCScreen.PictureOf("npc_nobody", isEnemy: false));
        Assert.Equal(Helper.EmptySprite, NPCScreen.PictureOf("emptysprite", isEnemy: false));
    }
}
