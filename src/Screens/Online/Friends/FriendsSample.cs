/*
 * Prepares the friends screens with invented data, one set-up for each picture. Most of them go
 * through Open, which loads a scene and starts Fill. Fill chooses a shared folder, replaces the
 * player's id and friends in the ledger, writes a page for each entry of Tables and waits for the
 * friends to update; only then does it run the action that brings up the screen. The set-up
 * without a folder skips all this and triggers the panel directly.
 */
namespace FiveChairs.Screens;

/// <summary>A folder with some tables in it, for pictures. The last one belongs to a stranger.</summary>
internal static class FriendsSample
{
    private const string Me = "F1FEC4A1125D";
    private const string Marga = "A00000000001";
    private const string Club = "A00000000003";
    private const int LongestFrame = 20; // milliseconds

    /// <summary>
    /// The order matters: Fill takes all but the last as the player's friends, so a new friend goes
    /// before the last entry. Members are parted by a comma and a space, and each needs exactly
    /// three words.
    /// </summary>
    private static readonly (string Id, string Name, int Level, int Day, string Place, string Party)[] Tables =
    [
        (Marga, "Aunt Marga", 14, 96, "Place_AirDocks", "Cheerleader Elf Druid, Jock Human Barbarian, Hipster Dwarf Hunter, Surfer Dwarf Thief, Goth Elf Mage"),
        ("A00000000002", "The Other Greg", 12, 71, "Place_Sewer", "Rocker Deepling Psion, Bookworm Human Thief, Labrat Human Knight, Richkid Human Monk, Jock Human Cleric"),
        (Club, "Wednesday Club", 9, 52, "Place_Graveyard", "Goth Deepling Mage, Bookworm Human Cleric, Hipster Dwarf Thief, Surfer Human Barbarian, Labrat Dwarf Hunter"),
        ("A00000000004", "Tomte", 5, 20, "Place_Meadows", "Richkid Human Monk, Goth Elf Mage, Jock Human Knight"),
    ];

    [Setup("friends")]
    private static void ShowFriends() => Open("village", static () => ScreenHelper.Instance.Trigger(PanelStates.FriendCodePanel));

    /// <summary>Their parties on the map, one of them chosen.</summary>
    [Setup("friends-map")]
    private static void ShowOnMap() => Open("map", static () =>
    {
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        GameManager.Instance.DelayedAction(static () => ScreenHelper.Instance.GetScreen<MapScreen>()?.SelectFriend(Marga), 0.3f);
    });

    /// <summary>What a party has of a friend whom the player has just found.</summary>
    [Setup("friends-found")]
    private static void ShowFound() => Open("village", static () =>
    {
        // Fill has put every table among the rewarded. Taking this one out again leaves a reward
        // to claim for her alone, so it must happen after Fill.
        SaveManager.Instance.Ledger.Friends.Rewarded.Remove(Marga);
        _ = Claim();

        static async Task Claim()
        {
            var friends = BackendManager.Current!.Friends; // Fill has asked for it
            await friends.UpdateFriendsList();
            await friends.ClaimRewardsToCurrentCampaign(showPopup: true);
        }
    });

    /// <summary>Before a folder was chosen.</summary>
    [Setup("friends-none")]
    private static void ShowNone() => ScreenHelper.Instance.Trigger(PanelStates.FriendCodePanel);

    /// <summary>
    /// Returns before the data is there, so whatever needs the friends belongs in the action, not
    /// after the call.
    /// </summary>
    private static void Open(string scene, Action then)
    {
        Setups.Open(scene);
        GameManager.Instance.Run(Fill(then));
    }

    private static IEnumerator<Wait> Fill(Action then)
    {
        yield return Wait.Seconds(2); // the game master speaks up first, and would take what came
        var backend = BackendManager.Current!; // every game with screens has one
        // Must be done before the pages are written, since without a current folder the write
        // below is skipped. A directory that exists already is kept.
        yield return Wait.For(Finish(SharedFolder.Choose(Directory.CreateDirectory(Path.Combine(backend.DataFolder, "shared")).FullName)));
        var (ledger, now) = (SaveManager.Instance.Ledger, Clock.Current.UtcNow);
        ledger.PlayerId = Me;
        // The stranger is missing from Friends though his page names the player; that one-sided
        // link sets him apart. The gift to the club is dated now, as if just given.
        ledger.Friends = new()
        {
            FriendCode = FriendCode.Example,
            DisplayName = "Mira",
            Friends = [.. Tables[..^1].Select(static table => new FriendsState.Friend { Id = table.Id })],
            Rewarded = [.. Tables.Select(static table => table.Id)],
            Gifts = { new() { FriendId = Club, BuffId = "big-breakfast", TimeGivenUtc = now } },
        };
        foreach (var (id, name, level, day, place, party) in Tables)
        {
            var page = new FriendPage
            {
                Id = id,
                FriendCode = "BOOT-1177",
                DisplayName = name,
                Party = new() { Level = level, Day = day, Location = place, Members = [.. party.Split(", ").Select(ToMember)] },
                Friends = [Me],
                Gifts = id == Marga ? [new() { FriendId = Me, BuffId = "team-spirit", TimeGivenUtc = now }] : [],
            };
            SharedFolder.Current?.Write(SharedFriends.Area, id, page.ToFile());
        }

        ScreenHelper.Instance.Trigger(PanelStates.Background); // in the master's menu the gift would be taken at once
        // Comes after all pages are written, so that the update can find them.
        yield return Wait.For(Finish(backend.Friends.Update()));
        then();
    }

    // In pictures the frames don't wait for other threads.
    private static IEnumerator<Wait> Finish(Task task)
    {
        // Waits at most 20 ms in each frame, and less if the task ends sooner: one of 50 ms takes
        // about three rounds. A failed task also ends the loop, and the set-up goes on.
        while (!task.IsCompleted)
        {
            ((IAsyncResult)task).AsyncWaitHandle.WaitOne(LongestFrame);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>
    /// "Jock Human Barbarian" becomes Player-Jock, Race-Human and Class-Barbarian. Any other number
    /// of words throws, so a slip in Tables shows at once.
    /// </summary>
    private static SaveData.Character ToMember(string words) => words.Split(' ') is [var person, var race, var type]
        ? new() { CharacterName = $"Player-{person}", RaceName = $"Race-{race}", ClassName = $"Class-{type}" }
        : throw new ArgumentException($"\"{words}\" isn't a person, a people and a class");
}
