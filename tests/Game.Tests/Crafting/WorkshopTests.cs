/*
 * Tests the rules of the workshop without a screen, on a small catalogue of its own. The
 * constructor registers the things, provides a table of two recipes, fills the bag with two of
 * each part and writes the craft events into _deeds. The tests then call Workshop directly and
 * compare gold, bag, stash, learned recipes and deeds. An attempt costs 300 of the 1000 gold.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Two sticks and a string make a bow; a coin and a string make a trinket by luck.</summary>
public sealed class WorkshopTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Item _stick = TestGame.Thing("Stick", ItemType.Ingredient);
    private readonly Item _string = TestGame.Thing("String", ItemType.Ingredient);
    private readonly Item _coin = TestGame.Thing("Coin", ItemType.Ingredient);
    private readonly Item _bow = TestGame.Thing("Bow", ItemType.Weapon);
    private readonly Item _sword = TestGame.Thing("Sword", ItemType.Weapon);
    private readonly Item _scroll = TestGame.Thing("Scroll", ItemType.CraftScroll);
    private readonly List<string> _deeds = [];

    public WorkshopTests()
    {
        _game.PlayThrough(0);
        // The level that the scroll passes on to what it enchants.
        _scroll.RawEnchantmentLevel = 2;
        _sword.SlotRequirement = 1;
        // The things must be in the library before the recipes look up their names in it. Ring and
        // Bell need no field, since they appear only as results.
        _game.Catalogue(_stick, _string, _coin, _bow, _sword, _scroll, TestGame.Thing("Ring", ItemType.Trinket), TestGame.Thing("Bell", ItemType.Trinket));
        CraftRecipe[] recipes =
        [
            new() { Name = "Archery", IngredientNames = ["Stick", "Stick", "String"], ResultNames = ["Bow"] },
            new() { Name = "Luck", IngredientNames = ["Coin", "String"], ResultNames = ["Ring", "Bell"] },
        ];
        foreach (var recipe in recipes)
            recipe.RestoreReferences(GameLibrary.Instance);
        _game.Scene.Provide(new CraftRecipeStorage(recipes));
        SaveManager.Instance.SharedSave.Gold = 1000;
        // The bow is left out, so that any bow in the bag was made by a test.
        foreach (var item in (Item[])[_stick, _string, _coin, _sword, _scroll])
            Bag.Current.AddItemToInventory(item, 2);
        // Remembers what was reported, with "again" when the recipe was known before, so tests can
        // check number and order of the events.
        StatsCenter.Events.CraftItemSucceededEvent += (item, _, isKnown, _) => _deeds.Add($"made {item?.Name}{(isKnown ? " again" : "")}");
        StatsCenter.Events.CraftItemFailedEvent += (_, cost) => _deeds.Add($"lost {cost}");
    }

    private static int Gold => SaveManager.Instance.SharedSave.Gold;

    private static List<string> Learned => SaveManager.Instance.CampaignSave!.UnlockedRecipes; // a campaign is running

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Gold_things_recipe_and_deed_change_in_one_moment()
    {
        // The string lies in the middle here although the recipe names it last: the order does not
        // matter.
        Assert.Equal(_bow, Workshop.Make([_stick, _string, _stick])?.Item);
        // 1000 - 300 gold, both sticks used, one of two strings left, one bow made.
        Assert.Equal((700, 0, 1, 1), (Gold, Held(_stick), Held(_string), Held(_bow)));
        Assert.Equal(["Archery"], Learned);
        // Null means that nothing was tried and nothing paid, unlike a failure, which gives a
        // result and takes the gold.
        Assert.Null(Workshop.Make([_stick, _string, _stick])); // the sticks are used up, and nobody pays for nothing
        Assert.Equal(700, Gold);

        Bag.Current.AddItemToInventory(_stick, 2);
        Workshop.Make([_stick, _stick, _string]);
        Assert.Equal(["made Bow", "made Bow again"], _deeds);
    }

    [Fact]
    public void A_failure_costs_gold_but_no_parts()
    {
        // Two different parts without a recipe count as an attempt: it is paid for and reported,
        // but stick and coin stay.
        Assert.True(Workshop.Make([_stick, _coin])?.HasFailed);
        Assert.Equal((700, 2, 2), (Gold, Held(_stick), Held(_coin)));
        Assert.Equal(["lost 300"], _deeds);
        Assert.Null(Workshop.Make([_stick])); // nobody tries with one thing
        // One coin short, so the same attempt is turned down and the gold stays as it is.
        SaveManager.Instance.SharedSave.Gold = Workshop.Cost - 1;
        Assert.Null(Workshop.Make([_stick, _coin]));
        Assert.Equal(Workshop.Cost - 1, Gold);
    }

    [Fact]
    public void An_enchantment_is_made_of_just_what_was_laid_there()
    {
        var made = Workshop.Make([_scroll, _sword])?.Item;
        Assert.Equal(("Sword", 2), (made?.Name, made?.EnchantmentLevel));
        // One sword and one scroll are used up. The enchanted copy is an entry of its own, so it
        // does not count as a plain sword.
        Assert.Equal((1, 1, 1), (Held(_sword), Held(_scroll), Held(made!))); // something was made
    }

    [Fact]
    public void Luck_decides_once()
    {
        _game.RollFreely();
        for (var i = 0; i < 3; i++)
        {
            var made = Workshop.Make([_coin, _string])?.Item;
            // The thing returned, the thing in the bag and the thing reported must be the same. A
            // second draw on the way could make them differ.
            Assert.Equal((1, $"made {made?.Name}{(i > 0 ? " again" : "")}"), (Held(made!), _deeds[^1])); // something was made
            // Puts the bag back as it was, so that the next round again finds one made thing and
            // enough parts.
            Bag.Current.RemoveAllSpecificItemsFromInventory(made!);
            Bag.Current.AddItemToInventory(_coin, 1);
            Bag.Current.AddItemToInventory(_string, 1);
        }
    }

    [Fact]
    public void A_full_bag_takes_what_finds_a_place()
    {
        Assert.True(Workshop.HasRoomFor([_stick, _string]));
        for (var i = 0; !Bag.Current.InventoryFull; i++)
            Bag.Current.AddItemToInventory(TestGame.Thing($"Stone {i}", ItemType.Ingredient), 1);
        // Of two coins and two strings one each remains, so no slot becomes free for the result.
        Assert.False(Workshop.HasRoomFor([_coin, _string]));
        // The recipe takes both sticks, and their empty slot can hold the bow.
        Assert.True(Workshop.HasRoomFor([_stick, _stick, _string])); // no stick is left
        // With a third stick the heap outlasts the craft, and the slot stays taken.
        Bag.Current.AddItemToInventory(_stick, 1);
        Assert.False(Workshop.HasRoomFor([_stick, _stick, _string]));

        Bag.Current.RemoveAllSpecificItemsFromInventory(_coin);
        // The bow takes the slot of the coins, so the bag is full again. A new bow could join it,
        // but that counts only once the recipe is learned.
        Bag.Current.AddItemToInventory(_bow, 1);
        Assert.False(Workshop.HasRoomFor([_stick, _stick, _string])); // who knows that it is another bow?
        Learned.Add("Archery");
        Assert.True(Workshop.HasRoomFor([_stick, _stick, _string]));
    }

    [Fact]
    public void Parts_come_from_the_stash_when_the_bag_lacks_them()
    {
        var archery = CraftRecipeStorage.Instance.GetRecipeWithId("Archery")!; // made above
        Assert.True(Workshop.CanLayOut(archery));
        Bag.Current.RemoveItemFromInventory(_stick, 1);
        // One of two sticks is left, so one piece is missing.
        Assert.Equal((1, false), (Workshop.CountMissing(archery), Workshop.CanLayOut(archery)));
        Bag.Current.AddItemToStash(_stick, 3);
        Assert.True(Workshop.CanLayOut(archery));
        Workshop.FetchParts(archery);
        // Fetches just the missing stick: the bag has two again, and two of three remain in the
        // stash.
        Assert.Equal((2, 2), (Held(_stick), Bag.Current.ItemStash[_stick]));
    }

    [Fact]
    public void A_full_bag_makes_room_for_what_a_quest_wants_made()
    {
        var archery = CraftRecipeStorage.Instance.GetRecipeWithId("Archery")!; // made above
        QuestBook.Current.CurrentQuest = new() { Name = "Bow", QuestType = QuestType.Craft, What = _bow.Name, HowMany = 1, QuestState = QuestState.Started };
        // With the sticks in the stash, making the bow frees no slot in the bag: one string of two
        // stays behind.
        Bag.Current.RemoveAllSpecificItemsFromInventory(_stick);
        Bag.Current.AddItemToStash(_stick, 3);
        for (var i = 0; !Bag.Current.InventoryFull; i++)
            Bag.Current.AddItemToInventory(TestGame.Thing($"Stone {i}", ItemType.Ingredient), 1);
        Workshop.Make(archery.Ingredients);
        // The bow has to reach the bag all the same, for the quest counts it there and has nothing
        // left to ask for.
        Assert.Equal((1, 0), (Held(_bow), QuestBook.Current.CurrentQuest.RemainingObjectives));
    }

    [Fact]
    public void Parts_in_the_stash_are_used_from_there_when_the_bag_is_full()
    {
        var archery = CraftRecipeStorage.Instance.GetRecipeWithId("Archery")!; // made above
        Bag.Current.RemoveAllSpecificItemsFromInventory(_stick);
        Bag.Current.AddItemToStash(_stick, 3);
        for (var i = 0; !Bag.Current.InventoryFull; i++)
            Bag.Current.AddItemToInventory(TestGame.Thing($"Stone {i}", ItemType.Ingredient), 1);
        // The bag is full and the sticks cannot move into it, so the craft must take them straight
        // from the stash.
        Workshop.FetchParts(archery);
        Assert.True(Workshop.HasRoomFor(archery.Ingredients));
        Assert.Equal(_bow, Workshop.Make(archery.Ingredients)?.Item);
        // Two of three sticks are used. CountOwned is asked instead of Held, so the bow may lie in
        // the bag or in the stash.
        Assert.Equal((1, 1), (Bag.Current.ItemStash[_stick], Workshop.CountOwned(_bow)));
    }

    [Theory]
    [InlineData(true, true, "Enchantment Archery Luck Lost")]
    [InlineData(true, false, "Enchantment Luck Archery Lost")]
    [InlineData(false, true, "Enchantment Archery Luck Lost")]
    [InlineData(false, false, "Enchantment Luck Archery Lost")]
    public void Recipes_keep_their_order(bool byParts, bool isAscending, string order)
    {
        // "Lost" belongs to no recipe in the table: it is missing from the result, but stays at
        // the end of the learned list.
        Learned.AddRange(["Lost", "Luck", "Archery", "Enchantment"]);
        // Without a coin Luck lacks a part and Archery lacks none. So both ways of sorting put
        // Archery first when ascending, and Enchantment leads in all four cases.
        Bag.Current.RemoveAllSpecificItemsFromInventory(_coin);
        Assert.Equal(3, Workshop.InOrder(new(byParts, isAscending)).Count); // one is forgotten
        Assert.Equal(order.Split(' '), Learned);
    }

    private static int Held(Item item) => Bag.Current.ItemInventory.GetValueOrDefault(item);
}
