/*
 * Checks what stands on the paper table while the party travels: its miniatures, the current
 * quest's flag and target, the statue in Big Town and the scenery of each place. The tests change
 * the state through Journey, QuestBook, Party or the campaign save, let time pass, and then read
 * the cut-outs of PaperStage. A change of place gets two seconds, while a change of quest or party
 * has to show after a single frame. The static helpers ask the stage anew at each call, so their
 * results are never left over from an earlier table.
 */
namespace FiveChairs.Game.Tests;

public class PlaceStageTests
{
    private static PaperStage Stage => PaperStage.Instance!; // part of every game

    private static int Miniatures => Stage.CutOuts.Count(static thing => thing.IsOfParty);

    /// <summary>
    /// Single throws unless exactly one flag stands there, so a second flag left behind fails the
    /// test too.
    /// </summary>
    private static string Flag => Stage.CutOuts.Select(static thing => thing.Figure).OfType<QuestFlag>().Single().Object.FindBelow<Label>()!.Text;

    [Fact]
    public void Party_and_quest_stand_on_the_table_of_each_place()
    {
        using var game = new TestGame().StartParty();
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
        game.Advance(2);
        var meadows = Stage.Sheet;
        Assert.Equal((true, Party.Current.Players.Count), (Stage.IsInUse, Miniatures));
        Assert.DoesNotContain(Stage.CutOuts, static thing => thing.Figure is QuestFlag);

        // A copy, so that the state and the count set below don't end up in the library's quest.
        var errand = GameLibrary.Instance.GetQuest("C1MQ01_Slay")!.Copy(); // part of the campaign
        (errand.QuestState, errand.InitialChatOver) = (QuestState.Started, true);
        QuestBook.Current.CurrentQuest = errand;
        game.Frame();
        Assert.Contains(Stage.CutOuts, static thing => thing.Figure is Sprite { Picture: "boar" });
        Assert.Equal("0/3", Flag);
        errand.CurrentHowMany = 2;
        game.Frame();
        Assert.Equal("2/3", Flag);

        Party.Current.RemoveCharacterFromGroup(Party.Current.Players.Values[0].SeatIndex, 0);
        game.Frame();
        Assert.Equal(Party.Current.Players.Count, Miniatures);

        Journey.Current.ChangePlace("Place_Forest", changeMusic: false);
        game.Advance(2);
        Assert.NotEqual(meadows, Stage.Sheet);
        // The errand is still the current quest, so its flag has to move to the new table with the
        // count it had.
        Assert.Equal((Party.Current.Players.Count, "2/3"), (Miniatures, Flag));
    }

    [Fact]
    public void Whoever_gets_up_again_stands_on_the_table_as_before()
    {
        using var game = new TestGame().StartParty();
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
        game.Advance(2);
        var member = Party.Current.Players.Values[0];
        var before = Depths();
        member.Die();
        game.Advance(1);
        member.IsDead = false;
        member.FullHeal();
        game.Advance(1);
        // The lists are compared by value and order. A sprite that stays hidden is missing from
        // the second list, and one put back at another depth differs in it.
        Assert.Equal(before, Depths());

        static List<int> Depths() => [.. Stage.CutOuts.Where(static thing => thing.IsOfParty).SelectMany(static thing => thing.Object.AllBelow<Sprite>(hiddenToo: false)).Select(static sprite => sprite.Depth)];
    }

    [Fact]
    public void The_statue_of_Big_Town_wears_whose_story_it_is()
    {
        using var game = new TestGame().StartParty();
        var saves = SaveManager.Instance.CampaignSave!;
        Journey.Current.ChangePlace("Place_BigTown", changeMusic: false);
        game.Advance(2);
        Assert.Equal((1, 0), (Brannocs(), Heads()));
        saves.CompletedQuests.AddOnce("C3SQ02_Escort");
        Return();
        Assert.Equal((0, 1), (Brannocs(), Heads()));
        saves.CompletedQuests.AddOnce("C6SQ02_Slay");
        Return();
        // The two quests take the statue through three states: Brannoc alone, one head without
        // him, then one head for each member of the party.
        Assert.Equal((0, Party.Current.Players.Count), (Brannocs(), Heads()));

        static SceneObject Statue() => Stage.CutOuts.Select(static thing => thing.Figure).OfType<Statue>().Single().Object;
        static int Heads() => Statue().AllBelow<HeadIcon>().Count();
        static int Brannocs() => Statue().AllBelow<Sprite>().Count(static sprite => sprite.Picture == "npc_brannoc");

        // Leaves the town and comes back, so that its table is laid again with the quests
        // completed by then.
        void Return()
        {
            Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
            game.Advance(2);
            Journey.Current.ChangePlace("Place_BigTown", changeMusic: false);
            game.Advance(2);
        }
    }

    [Fact]
    public void Every_place_under_the_sky_has_a_table_of_its_own()
    {
        using var game = new TestGame().StartParty();
        var templates = game.Scene.Find<SceneryTemplates>()!; // part of every game
        var places = GameLibrary.Instance.Places.Where(static place => !place.IsDungeon && place.Name is not (Journey.EndPlace or Journey.MenuPlace)).ToList();
        var tables = places.Select(place => (place.Name, Set: templates.Stage(Place.PictureOf(place.BackgroundImage)))).ToList();
        // Compares names rather than a count, so that a failure lists the places without a table.
        Assert.Empty(tables.Where(static table => table.Set is null).Select(static table => table.Name));
        // Joins the pictures of each table into one string. Two places with the same pictures in
        // the same order fall together in Distinct, and the count drops below the number of
        // tables.
        Assert.Equal(tables.Count, tables.Select(static table => string.Join(' ', table.Set!.Things.Select(static thing => thing.Picture))).Distinct().Count());
    }
}
