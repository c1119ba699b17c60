/*
 * Keeps the player's page in the shared folder and turns the others' pages into news of friends
 * and askers. One Exchange gathers bytes and ids from State, and has the other work on them on
 * another thread; the result replaces _pages, and TakeIn carries it into State. Without a code the
 * own page is deleted, but the others are still read. If the folder fails, _pages and LastSeen
 * stay as they were.
 */
namespace FiveChairs.Game;

// Here: the pages in the folder.
public sealed partial class SharedFriends
{
    public const string Area = "friends";

    private List<FriendPage> _pages = [];
    private StrangersPages? _strangers;

    /// <summary>Writes the own page if it has changed, and reads those of the others.</summary>
    /// <returns>Whether the folder is there.</returns>
    private async Task<bool> Exchange()
    {
        if (SharedFolder.Current is not { } folder || Ledger.PlayerId.Length == 0)
            return false;
        var own = Ledger.PlayerId;
        var page = State.FriendCode.Length > 0 ? OwnPage().ToFile() : null;
        var known = State.Friends.ConvertAll(static friend => friend.Id);
        // What it remembers holds for one folder and one reader, so a change of either starts an
        // empty one.
        if (_strangers is not { } strangers || strangers.Folder != folder || strangers.Reader != own)
            _strangers = strangers = new(folder, own);
        if (await folder.Ask(_ => Exchange(strangers, page, known), null) is not { } found)
            return false;
        _pages = found;
        State.LastSeen = Now;
        found.ForEach(TakeIn);
        return true;
    }

    // On another thread: it touches nothing of the game.
    private static List<FriendPage>? Exchange(StrangersPages strangers, byte[]? page, List<string> known)
    {
        var (folder, own) = (strangers.Folder, strangers.Reader);
        // Without a page the old one has to go; otherwise it is written only if its bytes differ
        // from those in the folder.
        var isDone = page is null ? folder.Delete(Area, own)
            : (folder.Read(Area, own, FriendPage.LongestFile) is { } last && last.AsSpan().SequenceEqual(page)) || folder.Write(Area, own, page);
        if (!isDone)
            return null;
        // Look leaves out the known ids, so no friend's page comes twice. A friend whose file is
        // missing or unreadable has no page here, but stays in State as last seen.
        return
        [
            .. from id in known
               let file = folder.Read(Area, id, FriendPage.LongestFile)
               where file is not null
               let friend = FriendPage.Read(file, id)
               where friend is not null
               select friend,
            .. strangers.Look(known),
        ];
    }

    /// <summary>
    /// Removed and Gifts are the lists of State themselves, so the page must become bytes before
    /// the other thread starts.
    /// </summary>
    private FriendPage OwnPage() => new()
    {
        Id = Ledger.PlayerId,
        FriendCode = State.FriendCode,
        DisplayName = State.DisplayName,
        Party = State.Party,
        Friends = State.Friends.ConvertAll(static friend => friend.Id),
        Removed = State.Removed,
        Gifts = State.Gifts,
    };

    /// <summary>
    /// A friend who has removed the player is dropped here, too, but isn't put into State.Removed.
    /// A stranger's page changes nothing.
    /// </summary>
    private void TakeIn(FriendPage page)
    {
        if (page.Removed.Contains(Ledger.PlayerId))
            State.Friends.RemoveAll(friend => friend.Id == page.Id);
        else if (FriendOf(page.Id) is { } friend)
            (friend.DisplayName, friend.Party) = (page.DisplayName, Known(page.Party));
    }

    // They have typed in the player's code, or say so. No more ask than there are chairs left.
    private IEnumerable<FriendInfo> Asking() => _pages
        .Where(page => page.Friends.Contains(Ledger.PlayerId) && FriendOf(page.Id) is null && !State.Removed.Contains(page.Id))
        .Take(State.FriendCode.Length > 0 ? MostFriends - State.Friends.Count : 0)
        .Select(static page => new FriendInfo(page.Id, page.DisplayName, Known(page.Party), RewardUnclaimed: false, new()));

    // Only what this game knows, too: names of people and places choose pictures.
    private static PartyStatus Known(PartyStatus party)
    {
        // An unknown place becomes empty, and a member with an unknown name, race or class is left
        // out: five with one such member show as four.
        var library = MenuLibrary.Instance;
        return new()
        {
            Level = party.Level,
            Day = party.Day,
            UpdateTimeUtc = party.UpdateTimeUtc,
            Location = library.Places.Exists(place => place.Name == party.Location) ? party.Location : "",
            Members = party.Members.FindAll(member =>
                library.PlayerTypes.Exists(person => person.Name == member.CharacterName)
                && library.PlayerRaces.Exists(race => race.Name == member.RaceName)
                && library.FindClass(member.ClassName ?? "") is not null),
        };
    }
}
