namespace FiveChairs.Game;

public static partial class Helper
{
    private const string FriendsIntroduced = "friendPopupShown";

    /// <summary>Whoever shares a folder learns once that friends can meet there, unless he has found out himself.</summary>
    public static void FriendCodePopup()
    {
        if (!FriendsService.IsPossible || FriendsService.FriendsInitialized || Preferences.Current.GetInt(FriendsIntroduced) != 0)
            return;
        Preferences.Current.Set(FriendsIntroduced, 1);
        Preferences.Current.Flush();
        IDialogs.Current?.Tell(new(Texts.Current.Get("Friendcode_Introduction_Title"), Texts.Current.Get("Friendcode_Introduction_Text")));
    }
}
