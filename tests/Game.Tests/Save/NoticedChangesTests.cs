/*
 * Changes the running game and checks which save file gets written, or what the campaign record
 * then holds. The constructor begins a campaign in slot 0, lets it settle and then collects the
 * names from SaveFileChanged in `_written`. Tests change something through the static Current and
 * Instance properties, let time pass and compare the names. The fight tests read the campaign
 * instead, because there the question is when a change gets into it.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Nobody asks for a save: whatever changes is written by itself.</summary>
public sealed class NoticedChangesTests : IDisposable
{
    private const string Slot = "slot-0.sav";
    private const string Shared = SaveManager.SharedFileName;

    /// <summary>
    /// Field initialisers run before the constructor body, so the game stands when `Session` is
    /// first asked for.
    /// </summary>
    private readonly TestGame _game = new TestGame().RollFreely().StartGame();
    private readonly List<string> _written = [];

    public NoticedChangesTests()
    {
        Session.CreateNewGame(0);
        _game.Advance(2);
        // Listening starts only now, because a name noted for the new campaign's own write would
        // count against the test.
        Saves.SaveFileChanged += _written.Add;
    }

    private static SaveManager Saves => SaveManager.Instance;

    private static GameManager Session => GameManager.Instance;

    private static SaveData.Campaign Campaign => Saves.CampaignSave!; // begun above

    private static PlayerCharacter Hero => Party.Current.Players.Values[0];

    /// <summary>
    /// The rows are built before a test's game exists; `Hero`, `Bag.Current` and the rest are
    /// looked up only when the lambda runs.
    /// </summary>
    public static TheoryData<string, string, Action> Changes => new()
    {
        { "a wound", Slot, () => Hero.SetHealth(Hero.HpTarget - 1, instant: true) },
        { "a learnt skill", Slot, () => Hero.Skills[0].LearntLevel++ },
        { "a worn item", Slot, () => Hero.Equipment.EquipItem(Item("Greatsword"), -1, load: false, fromInventory: false) },
        { "a change of seats", Slot, () => Party.Current.RemoveCharacterFromGroup(Hero.SeatIndex, 0) },
        { "an item in the bag", Slot, () => Bag.Current.AddItemToInventory(Item("Carrot"), 1) },
        { "an item in the stash", Slot, () => Bag.Current.ItemStash.Add(Item("Carrot"), 1) },
        { "a quest", Slot, () => QuestBook.Current.CurrentQuest = new() { Name = "C1MQ01_Slay" } },
        { "a secret encounter", Slot, () => QuestBook.Current.CurrentSecretEncounter = new() { Name = "Any" } },
        { "a place's clues", Slot, () => Campaign.CluesFound["Place_Cave"] = 1 },
        { "a secret", Slot, () => Journey.Current.AddSecretFound("Any") },
        { "a recipe", Slot, () => Journey.Current.AddRecipeUnlocked("Kimono") },
        { "a monster that is known", Slot, () => MonsterManual.Current!.Entries[0].KillCount++ },
        { "a dungeon", Slot, () => Campaign.CurrentDungeon = new() { Floors = [new()] } },
        { "gold", Shared, () => Purse.Current.GainGold(1) },
        { "furniture", Shared, () => Saves.SharedSave.Goodies.ActiveGoodies[default] = "Golden Table" },
        { "an achievement", Shared, () => Saves.SharedSave.Achievements.Progress[AchievementID.King] = 1 },
        { "a setting", Shared, () => Saves.SharedSave.ShowHotkeys ^= true },
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void A_change_writes_its_file_and_no_other(string what, string file, Action change)
    {
        change();
        _game.Advance(0.1f);
        // The pattern takes exactly one name, so a second write of the right file fails as well.
        Assert.True(_written is [var one] && one == file, $"{what} wrote: {string.Join(' ', _written)}");
    }

    [Fact]
    public void Deep_inside_a_record_a_change_is_noticed_too()
    {
        var cell = new SaveData.Cell(1, 2);
        Campaign.CurrentDungeon = new() { Floors = [new() { Rooms = [new() { OwnCells = [cell] }] }] };
        _game.Advance(0.1f);
        // Putting in the dungeon is a change of its own, and its write must not count. The next
        // change goes through the reference still held to the cell.
        _written.Clear();
        cell.X = 3;
        _game.Advance(0.1f);
        Assert.Equal([Slot], _written);
    }

    [Fact]
    public void Where_nothing_happens_nothing_is_written_or_allocated()
    {
        Bag.Current.AddItemToInventory(Item("Greatsword").GetCopyWithModifiers("", 2), 1);
        QuestBook.Current.CurrentQuest = new() { Name = "C1MQ01_Slay" };
        _game.Advance(12); // the time played goes along with the next save
        _written.Clear();
        long least = long.MaxValue;
        for (var i = 0; i < 60; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            _game.Frame();
            // The smallest of 60 frames counts, so an odd allocation in some of them doesn't
            // matter, while one that recurs in each frame does.
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        Assert.Equal(0, least);
        _game.Advance(12);
        Assert.Empty(_written);
    }

    [Fact]
    public void A_fight_counts_once_it_is_decided()
    {
        Bag.Current.AddItemToInventory(Item("Carrot"), 2);
        _game.Advance(0.1f);
        _written.Clear();
        BattleManager.Instance!.InBattle = true; // the game has one
        Bag.Current.AddItemToInventory(Item("Carrot"), 1); // found on the way to it
        // This first frame of the fight still takes in the carrot found before it, so the record
        // holds 2 + 1 = 3. The wound and the carrot used afterwards stay out until `InBattle` is
        // false.
        _game.Frame();
        Hero.SetHealth(1, instant: true);
        Bag.Current.RemoveItemFromInventory(Item("Carrot"), 1);
        _game.Frame();
        // Losing the focus mid-fight must not carry the undecided state into the record.
        Devices.Current.Window.Focus(false);
        Assert.NotEqual(1, Campaign.TableCharacters[0].Health);
        Assert.Equal(3, Campaign.Inventory.Find(static item => item.Name == "Carrot")?.Quantity);

        BattleManager.Instance.InBattle = false;
        _game.Frame();
        Assert.Equal(1, Campaign.TableCharacters[0].Health);
        Assert.Equal(2, Campaign.Inventory.Find(static item => item.Name == "Carrot")?.Quantity);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leaves_a_fight_takes_the_wounds_along(bool byWindow)
    {
        Bag.Current.AddItemToInventory(Item("Carrot"), 2);
        BattleManager.Instance!.InBattle = true; // the game has one
        // Lets the game see the fight before the wounds, so that they are changes made during it.
        _game.Advance(0.1f);
        Hero.SetHealth(1, instant: true);
        Party.Current.Players.Values[1].HasDeathMark = true;
        Bag.Current.RemoveItemFromInventory(Item("Carrot"), 1);
        _game.Frame();
        if (byWindow)
            Devices.Current.Window.Close();
        else
            Session.ExitGame(save: true);
        var saved = Saves.GetCampaignSave(0);
        // Both ways out have to store the fight as it stands: 2 carrots less 1 leaves 1, and the
        // marked second character is saved as dead with health 0.
        Assert.Equal((1, 1), (saved?.TableCharacters[0].Health, saved?.Inventory.Find(static item => item.Name == "Carrot")?.Quantity));
        Assert.Equal((true, 0), (saved?.TableCharacters[1].IsDead, saved?.TableCharacters[1].Health)); // who was raised for this fight alone
    }

    public void Dispose() => _game.Dispose();

    private static Item Item(string name) => GameLibrary.Instance.FindItem(name)!; // in the content
}
