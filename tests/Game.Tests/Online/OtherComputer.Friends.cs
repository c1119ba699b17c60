namespace FiveChairs.Game.Tests;

// Here: what is said after "friends".
internal sealed partial class OtherComputer
{
    /// <summary>
    /// "name n" takes that name and answers with the code, "join c" types in a code, "accept" lets whoever asks in, "days n" plays so long and tells the friends each day,
    /// "see" answers with the friends and their days, "send" a gift to the first, "take" the gifts and "reward" the gold that came.
    /// </summary>
    private static string MeetFriends(TestGame game, string[] words)
    {
        var friends = BackendManager.Current!.Friends; // the whole game has one
        switch (words)
        {
            case ["name", var name]:
                GameManager.Instance.CreateNewGame(0);
                game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the menu");
                ScreenHelper.Instance.Trigger(PanelStates.Handbook); // where nothing is taken by itself
                Assert.True(game.Await(friends.InitFriends(name)));
                return FriendsService.FriendCode;
            case ["join", var code]:
                return $"{game.Await(friends.RedeemFriendCode(code)).ErrorCode}";
            case ["accept"]:
                game.Await(friends.Update());
                return $"{game.Await(friends.AcceptFriend(friends.Asking.Single().Id)).ErrorCode}";
            case ["days", var days]:
                for (var day = 0; day < int.Parse(days); day++)
                {
                    Journey.Current.IncreaseCampaignDuration(1);
                    game.Frame();
                    game.Await(friends.ReportStatus());
                    game.Await(friends.Update());
                }

                return "played";
            case ["see"]:
                game.Await(friends.Update());
                return string.Join(", ", friends.Friends.Select(static friend => $"{friend.DisplayName} {friend.Party.Day}"));
            case ["send"]:
                return $"{game.Await(friends.SendBuff(friends.Friends[0]))}";
            case ["take"]:
                game.Await(friends.Update());
                game.Await(friends.ClaimBuffsToCurrentCampaign());
                return string.Join(", ", TimedGlobalBuffs.Running.Select(static buff => buff.SenderName));
            default:
                var before = SaveManager.Instance.SharedSave.Gold;
                game.Await(friends.ClaimRewardsToCurrentCampaign(showPopup: false));
                return $"{SaveManager.Instance.SharedSave.Gold - before}";
        }
    }
}
