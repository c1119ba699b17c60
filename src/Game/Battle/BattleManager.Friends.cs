namespace FiveChairs.Game;

// Those who help the party because of what it did for them.
public sealed partial class BattleManager
{
    private readonly List<FriendCharacter> _friends = [];

    /// <summary>In the fight that runs, or is about to.</summary>
    public IReadOnlyList<FriendCharacter> Friends => _friends;

    /// <summary>Somebody comes to help in the next fight.</summary>
    public void Welcome(FriendCharacter friend) => _friends.Add(Add(friend));

    private void SendFriendsHome()
    {
        _friends.ForEach(static friend => friend.Destroy());
        _friends.Clear();
    }

    private IEnumerator<Wait> FriendsRoundStart()
    {
        foreach (var friend in _friends.ToList())
            yield return Wait.For(friend.Help());
    }
}
