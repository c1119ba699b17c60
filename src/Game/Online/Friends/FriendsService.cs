namespace FiveChairs.Game;

/// <summary>The player's friends as last heard of: where their parties are, and what they have sent.</summary>
public sealed partial class FriendsService : BackendService
{
    private const double UpdateSeconds = 60;

    private readonly Dictionary<string, TimerState> _giftTimers = [];
    private List<FriendInfo> _friends = [];
    private List<FriendInfo> _asking = [];

    /// <summary>Something is new: a friend, where a party is, a gift.</summary>
    public event Action? Changed;

    public IFriendsBackend Backend { get; set; } = new SharedFriends();

    /// <summary>The player has chosen where friends meet.</summary>
    public static bool IsPossible => SharedFolder.Current is not null;

    /// <summary>The player is among friends: he has a code.</summary>
    public static bool FriendsInitialized => IsPossible && FriendCode.Length > 0;

    public static string FriendCode => Known.FriendCode;

    /// <summary>What the player sends to a friend: the code, or a page that the configuration names, with an invitation.</summary>
    public static string Invitation
    {
        get
        {
            var page = GameConfiguration.Current.DeepLinking.ReferrerLink;
            var code = page.Length > 0 ? page.Replace("{0}", FriendCode, StringComparison.Ordinal) : FriendCode;
            return $"{Texts.Current.Get("Friend_Code_Message")}\n\n{code}";
        }
    }

    /// <summary>Something from a friend can be taken now, or somebody asks to be one.</summary>
    public static bool HasNews => BackendManager.Current is { Friends: var friends }
        && ((SaveManager.Campaign is not null && friends.UnclaimedBuffs.Count > 0) || (friends._asking.Count > 0 && FriendsInitialized));

    public static string DisplayName => Known.DisplayName;

    /// <summary>When the friends were last heard of (UTC).</summary>
    public static DateTime LastSeen => Known.LastSeen;

    /// <summary>Whether the last question was answered.</summary>
    public bool IsReached { get; private set; }

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<FriendInfo> Friends => FriendsInitialized ? _friends : [];

    /// <summary>Who would like to sit in the player's list, and doesn't yet.</summary>
    public IReadOnlyList<FriendInfo> Asking => FriendsInitialized ? _asking : [];

    /// <summary>The player's own table, as friends see it.</summary>
    public static FriendInfo Own => new(SaveManager.Instance.Ledger.PlayerId, DisplayName, Known.Party, RewardUnclaimed: false, new());

    private static FriendsState Known => SaveManager.Instance.Ledger.Friends;

    public override void Bind(BackendManager manager)
    {
        manager.Scheduler.ScheduleRepeating("Update Friends", UpdateSeconds, () => _ = UpdateFriendsList());
        manager.Scheduler.ScheduleRepeating("Fetch Friend Buffs", UpdateSeconds, () => _ = FetchFriendBuffs());
        SaveManager.Instance.SavesReplaced += () =>
        {
            // On another computer the player has left his friends: what this one has shown them since goes, too.
            if (IsPossible && !FriendsInitialized)
                _ = Backend.RemoveFriendCode();
        };
    }

    public override void Begin() => _ = Update();

    public override void OnUserChanged() => (_friends, _asking, UnclaimedBuffs) = ([], [], []);

    /// <summary>Whose parties stand at this place.</summary>
    public List<FriendInfo> GetFriendsAtLocation(string placeName) => [.. Friends.Where(friend => friend.Party.Location == placeName)];

    /// <summary>Where a friend is, as far as this player has got himself; none while it is still a surprise.</summary>
    public static Place? PlaceOf(FriendInfo friend)
    {
        var name = friend.Party.Location;
        var isKnown = SaveManager.Campaign is not null
            ? Journey.Current.IsPlaceVisible(name)
            : LastEvening.Current?.Campaign?.PlacesVisited.ContainsKey(name) == true;
        return isKnown ? MenuLibrary.Instance.Places.Find(place => place.Name == name) : null;
    }

    /// <summary>Where the player last saw his party on the map.</summary>
    public static string LastPlaceOf(FriendInfo friend) => Known.Friends.Find(known => known.Id == friend.Id)?.PlaceSeen ?? "";

    /// <summary>The player sees all of them on the map.</summary>
    public static void RememberPlaces() => Known.Friends.ForEach(static friend => friend.PlaceSeen = friend.Party.Location);

    public async Task Update()
    {
        await UpdateFriendsList();
        await FetchFriendBuffs();
    }

    public async Task UpdateFriendsList()
    {
        if (FriendsInitialized)
            Take(await Backend.GetFriendsList());
    }

    /// <summary>Gives the player a code, or a new name.</summary>
    /// <returns>Whether friends can be reached.</returns>
    public async Task<bool> InitFriends(string displayName)
    {
        var answer = await Backend.InitFriends(displayName);
        if (answer.IsError)
            Logger.Log($"No code. Error: {answer.GetErrorReport()}");
        else
            await ReportStatus();
        Changed?.Invoke();
        return !answer.IsError;
    }

    /// <summary>Nobody sees the player from now on. Should he want a code again, his friends are still there.</summary>
    /// <returns>Whether friends can be reached.</returns>
    public async Task<bool> RemoveFriendCode()
    {
        var answer = await Backend.RemoveFriendCode();
        Changed?.Invoke();
        return !answer.IsError;
    }

    /// <summary>Finds the friend whose code the player has typed.</summary>
    public Task<FriendsStatusResponse> RedeemFriendCode(string friendCode) => Welcome(Backend.RedeemFriendCode(friendCode));

    /// <summary>Takes in somebody who asks.</summary>
    public Task<FriendsStatusResponse> AcceptFriend(string friendId) => Welcome(Backend.AcceptFriend(friendId));

    /// <summary>Also for whoever only asks: he won't again.</summary>
    public async Task RemoveFriend(string friendId) => Take(await Backend.RemoveFriend(friendId));

    /// <summary>Shows the friends where the party is.</summary>
    public async Task ReportStatus()
    {
        if (FriendsInitialized && (SaveManager.Campaign ?? LastEvening.Current?.Campaign) is { } campaign)
            await Backend.SetPartyStatus(StatusOf(campaign));
    }

    private static PartyStatus StatusOf(SaveData.Campaign campaign) => new()
    {
        Level = (int)campaign.TableCharacters.Select(static member => member.Level).DefaultIfEmpty().Average(),
        Location = campaign.Place ?? "",
        Day = campaign.CampaignDuration,
        Members = campaign.TableCharacters.ConvertAll(static member =>
            new SaveData.Character { CharacterName = member.CharacterName, RaceName = member.RaceName, ClassName = member.ClassName }),
    };

    private async Task<FriendsStatusResponse> Welcome(Task<FriendsStatusResponse> asked)
    {
        var answer = await asked;
        if (!answer.IsError)
            Take(answer);
        return answer;
    }

    // Who can't be asked has his friends as they were.
    private void Take(FriendsStatusResponse answer)
    {
        (_friends, _asking, IsReached) = (answer.Friends, answer.Asking, !answer.IsError);
        Changed?.Invoke();
    }
}
