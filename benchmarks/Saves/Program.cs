// What a save costs the main loop: the budget is 5 ms. "dotnet run -c Release --project benchmarks/Saves"
using System.Diagnostics;

const int Saves = 300;

var folder = Directory.CreateTempSubdirectory("five-chairs-saves-").FullName;
try
{
    var scene = new Scene();
    var saves = scene.Root.Add(new SaveManager(new FolderDisk(folder)));
    SaveWarmUp.Done.Wait();
    Task.Delay(1000).Wait(); // nobody has a campaign open sooner
    saves.CreateNewSave(0);
    Fill(saves.CampaignSave!); // just made
    // These frames run before the counter below exists, so a file written for the new campaign
    // during them isn't counted.
    for (var i = 0; i < 10; i++)
        Frame();

    var written = 0;
    saves.SaveFileChanged += _ => written++;
    // The query is lazy: the measuring happens inside Report, when it makes its list, so one
    // report ends before the next begins.
    Report("saved at the end of a frame", Enumerable.Range(0, Saves).Select(_ =>
    {
        saves.CampaignSave!.CampaignDuration++; // made above
        saves.SharedSave.Gold++;
        // Only the frame right after the change is timed. The frames of the loop below just wait
        // until two changed files are announced, or the next round would begin while this one's
        // writing is under way.
        var time = Time(Frame);
        for (written = 0; written < 2; Frame())
            Thread.Yield(); // the disk's turn
        return time;
    }));
    Report("a frame in which nothing changed", Enumerable.Range(0, Saves).Select(_ => Time(Frame)));
    // Timed without a frame, because the call itself does the work.
    Report("saved at once, as the window closes", Enumerable.Range(0, Saves).Select(_ => Time(saves.SaveEverythingNow)));
    Console.WriteLine($"{new FileInfo(Path.Combine(folder, "slot-0.sav")).Length:N0} bytes");

    void Frame() => scene.Frame(1 / 60f);
}
finally
{
    Directory.Delete(folder, recursive: true);
}

static double Time(Action action)
{
    var start = Stopwatch.GetTimestamp();
    action();
    return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
}

static void Report(string what, IEnumerable<double> times)
{
    var (first, all) = (0.0, times.ToList());
    // Taken before sorting, which would put the quickest in this place.
    first = all[0];
    all.Sort();
    // With 300 times the middle is all[150], and 300 * 99 / 100 gives all[297], which leaves two
    // longer ones out. Multiplying first matters: 99 / 100 in whole numbers is 0.
    Console.WriteLine($"{what}: first {first:0.00} ms, middle {all[all.Count / 2]:0.00}, 99 of 100 under {all[all.Count * 99 / 100]:0.00}, longest {all[^1]:0.00}");
}

// As large as campaigns get: a full party, everything found, and a dungeon of five floors.
static void Fill(SaveData.Campaign campaign)
{
    campaign.Inventory = Items(18);
    campaign.Stash = Items(300);
    campaign.CompletedQuests = [.. Enumerable.Range(0, 300).Select(static i => $"C1MQ{i}_Slay")];
    campaign.SecretsFound = [.. campaign.CompletedQuests];
    campaign.MonsterManualEntries = [.. Enumerable.Range(0, 150).Select(static i => new SaveData.MonsterEntry { Name = $"Monster {i}", KillCount = i })];
    campaign.TableCharacters = [.. Enumerable.Range(0, 5).Select(Member)];
    campaign.TavernCharacters = [.. Enumerable.Range(0, 20).Select(Member)];
    // That makes 125 rooms, and the numbers begin at 0 again on each floor.
    campaign.CurrentDungeon = new() { Floors = [.. Enumerable.Range(0, 5).Select(static _ => new SaveData.DungeonFloor { Rooms = [.. Enumerable.Range(0, 25).Select(Room)] })] };
}

// Counting from 1 keeps a quantity of 0 out of the list.
static List<SaveData.Item> Items(int count) => [.. Enumerable.Range(1, count).Select(static i => new SaveData.Item { Name = $"Some item {i}", Quantity = i, Charm = "Opal" })];

static SaveData.Character Member(int position) => new()
{
    CharacterName = "Player-Goth", Position = position, SkillLevels = [1, 0, 2, 3, 4, 5], Weapons = Items(2), Armor = Items(3), Trinkets = Items(3),
};

static SaveData.DungeonRoom Room(int id) => new()
{
    RoomId = id, NearbyRooms = [id + 1, id + 2], OwnCells = [new(1, 2), new(2, 1), new(2, 2), new(1, 1)], DungeonEvents = [new() { DECID = -1, Stacked = "0.5" }, new()],
};
