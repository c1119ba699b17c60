namespace FiveChairs.Game;

/// <summary>The player's friends.</summary>
public interface IFriends
{
    static IFriends? Current => Scene.Current.Find<IFriends>();

    /// <summary>The player has a friend code.</summary>
    bool FriendsInitialized { get; }
}
