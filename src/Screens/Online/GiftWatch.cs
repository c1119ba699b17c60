namespace FiveChairs.Screens;

/// <summary>Looks for what has come in for the player, each time that a menu leaves him the time for it.</summary>
public sealed class GiftWatch : Component
{
    private bool _mayRewardsWait;
    private bool _mayGiftsWait;
    private FriendsService? _friends;

    private static PanelStates Shown => ScreenHelper.Instance.CurrentPanelState;

    public override void Start()
    {
        ScreenHelper.Instance.StateChanged += LookForRewards;
        _friends = BackendManager.Current?.Friends;
        _friends?.Changed += TakeAtOnce;
    }

    public override void EachFrame()
    {
        if (BackendManager.Current is not { } backend)
            return;
        if (_mayGiftsWait)
            BringGifts(backend);
        if (!_mayRewardsWait || Shown is not (PanelStates.MainMenu or PanelStates.DungeonMasterMenu))
            return;
        _mayRewardsWait = false;
        _ = backend.Inventory.ClaimExternalRewards();
        backend.Achievements.LookAround();
        if (Shown != PanelStates.DungeonMasterMenu)
            return;
        Helper.FriendCodePopup();
        _ = TakeFromFriends(backend.Friends);
    }

    public override void Destroyed()
    {
        ScreenHelper.Current?.StateChanged -= LookForRewards;
        _friends?.Changed -= TakeAtOnce;
    }

    private static async Task TakeFromFriends(FriendsService friends)
    {
        await friends.ClaimRewardsToCurrentCampaign(showPopup: true);
        await friends.ClaimBuffsToCurrentCampaign();
    }

    // Whoever sits in the menu already need not leave it first.
    private void TakeAtOnce()
    {
        if (Shown == PanelStates.DungeonMasterMenu && _friends is not null)
            _ = TakeFromFriends(_friends);
    }

    // Whoever has just begun has enough to learn; later the game master tells what is in the bag, once the story has had its say.
    private void BringGifts(BackendManager backend)
    {
        if (Shown != PanelStates.DungeonMasterMenu || !QuestBook.Current.IsInitialQuestCompleted() || QuestBook.Current.CurrentQuest is { QuestAlert: true }
            || GameManager.Instance.IsInCutScene || ITalk.Current is { IsAnybodyTalking: true })
            return;
        _mayGiftsWait = false;
        if (backend.SeasonalEvents.TryClaimChristmasItems() && SaveManager.Current?.SharedSave.SeenNotices.Contains(WinterEventScreen.Notice) == false)
            ScreenHelper.Instance.Trigger(PanelStates.WinterEventInfo);
    }

    // The screen isn't there yet when it is asked for.
    private void LookForRewards(PanelStates state)
    {
        _mayRewardsWait |= state is PanelStates.MainMenu or PanelStates.DungeonMasterMenu;
        _mayGiftsWait |= state == PanelStates.DungeonMasterMenu;
    }
}
