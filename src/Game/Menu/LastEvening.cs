namespace FiveChairs.Game;

/// <summary>While no campaign is open, the friends of the last evening sit at the table already, in the place where they stopped.</summary>
public sealed class LastEvening : Component
{
    private const string Gravestone = "tabletop_playerdeath_06";

    private readonly List<Component> _friends = [];
    private SaveData.Campaign? _finished;
    private bool _isLookedUp;
    private bool _isMenu;

    /// <summary>None in games without screens.</summary>
    public static LastEvening? Current => Scene.Current.Find<LastEvening>();

    /// <summary>What was played last and can be gone on with.</summary>
    public SaveData.Campaign? Campaign
    {
        get
        {
            if (!_isLookedUp)
                field = LookUp();
            _isLookedUp = true;
            return field;
        }
        private set;
    }

    /// <summary>A campaign that was played to its end and can begin again, best the one that was played last.</summary>
    public SaveData.Campaign? Finished => Campaign is { CanBeginAgain: true } last ? last : _finished;

    /// <summary>Where its party goes on.</summary>
    public Place? Place => Campaign is null ? null : MenuLibrary.Instance.GetPlace(Campaign.NextPlace ?? "", returnDefaultIfNull: false);

    public override void Wake()
    {
        Scene.Current.Provide(this);
        SaveManager.Current?.SavesReplaced += Refresh;
    }

    public override void Destroyed()
    {
        SaveManager.Current?.SavesReplaced -= Refresh;
        Scene.Current.Withdraw(this);
    }

    public override void EachFrame()
    {
        if (_isMenu != GameManager.Instance.IsCampaignLoaded || Party.Current.Chairs.Count == 0)
            return;
        _isMenu = !_isMenu;
        if (_isMenu)
            SitDown();
        else
            GetUp(); // those of the campaign are there
    }

    /// <summary>Again, after the saves have changed.</summary>
    public void Refresh()
    {
        GetUp();
        if (!_isMenu)
            return; // they sit down when it opens
        SitDown();
        SessionEvents.Current.PlaceLooksDifferent.Tell(static listener => listener());
    }

    private SaveData.Campaign? LookUp()
    {
        _finished = null;
        if (!SaveManager.Instance.IsReady)
            return null;
        var saves = SaveManager.Instance.GetCampaignSaves().ConvertAll(static save => save.State == FileState.Ok ? save.Data : null);
        _finished = saves.Find(static save => save is { CanBeginAgain: true });
        return saves.ElementAtOrDefault(SaveManager.Instance.SharedSave.LastPlayedSaveGameIndex) ?? saves.Find(static save => save is not null);
    }

    // Only looks: whoever the game no longer knows isn't replaced by somebody else here.
    private static PlayerCharacter? FigureOf(SaveData.Character record)
    {
        var library = MenuLibrary.Instance;
        return library.PlayerTypes.OfType<PlayerCharacter>().FirstOrDefault(person => person.Name == record.CharacterName) is { } person
            && library.FindClass(record.ClassName ?? "") is { } type
            && library.PlayerRaces.Find(race => race.Name == record.RaceName) is { } race
            ? Party.MakeMember(person, type, race)
            : null;
    }

    private void SitDown()
    {
        foreach (var record in Campaign?.TableCharacters ?? [])
        {
            Component? friend = record.IsDead ? new Sprite(Gravestone) { Depth = PlayerCharacter.SeatDepth } : FigureOf(record);
            if (friend is null || Party.Current.Chairs.ElementAtOrDefault(record.Position) is not { } chair)
                continue;
            chair.Add(friend);
            friend.Position = PlayerCharacter.SeatPlace;
            _friends.Add(friend);
        }
    }

    private void GetUp()
    {
        _isLookedUp = false;
        _friends.ForEach(static friend => friend.Destroy());
        _friends.Clear();
    }
}
