namespace FiveChairs.Game.Tests;

public class RobotTests
{
    /// <summary>From the main menu to the last delivery, with nothing but what a player can see and press.</summary>
    [Theory]
    [InlineData(1, true, "Knight", "Cleric", "Mage")]
    [InlineData(2, true, "Monk", "Druid", "Warlock")]
    [InlineData(3, false, "Thief", "Hunter", "Ninja")]
    public void The_first_chapter_can_be_played_by_hand(int seed, bool isCareful, params string[] classes)
    {
        using var game = new TestGame().RollFreely(seed).StartGame();
        var robot = new Robot(game.Scene, new(classes, isCareful));
        robot.PlayUntil(static () => QuestBook.Current.IsQuestCompleted("C1MQ06_Deliver"));
        Assert.Equal("C1MQ06_Deliver", robot.Diary.Entries[^1].Quest);
    }

    /// <summary>Books opened in the middle of a blow, sheets over a chosen skill, keys that mean nothing: the evening goes on.</summary>
    [Fact]
    public void Nothing_gets_stuck_by_whatever_else_a_player_presses()
    {
        using var game = new TestGame().RollFreely(5).StartGame();
        new Robot(game.Scene, new(["Knight", "Cleric", "Mage"], IsRestless: true)).PlayUntil(static () => QuestBook.Current.IsQuestCompleted("C1MQ06_Deliver"));
    }

    /// <summary>Settings opened over a question, an evening that ends in the middle of a scene: it goes on with all that was there.</summary>
    [Fact]
    public void Nothing_is_lost_by_whoever_turns_away_for_a_moment()
    {
        using var game = new TestGame().RollFreely(7).StartGame();
        new Robot(game.Scene, new(["Knight", "Cleric", "Mage"], Interrupts: true)).PlayUntil(static () => QuestBook.Current.IsQuestCompleted("C1MQ06_Deliver"));
    }

    [Fact]
    public void A_recipe_above_those_in_sight_is_found()
    {
        using var game = new TestGame().RollFreely().StartCampaignWith(5000);
        var recipes = GameLibrary.Instance.Recipes;
        SaveManager.Instance.CampaignSave!.UnlockedRecipes = [.. recipes.Select(static recipe => recipe.Id).OfType<string>()]; // a campaign is running
        var first = Workshop.InOrder(new(true, true)).OfType<CraftRecipe>().First(static recipe => recipe.ResultingGoodie is null);
        first.Ingredients.ForEach(static part => Bag.Current.AddItemToInventory(part, 1));
        var wanted = first.Results[0];
        Journey.Current.ChangePlace("Place_SpawnPointVillage");
        QuestBook.Current.CurrentQuest = new() { Name = "Q", QuestType = QuestType.Craft, What = wanted.Name, HowMany = 1, QuestState = QuestState.Started };
        game.OpenScreen<CraftingScreen>(PanelStates.Crafting);
        game.Strike(Key.End);
        game.Advance(1);
        new Robot(game.Scene, new(["Knight"])).PlayUntil(() => Bag.Current.PlayerHasItem(wanted));
    }
}
