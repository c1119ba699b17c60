namespace FiveChairs.Game;

/// <summary>Whoever has something to praise. The only one in this game sits at the table: the travelling merchant.</summary>
public interface IAdNetwork
{
    /// <summary>None in games without screens, such as simulations.</summary>
    static IAdNetwork? Current => Scene.Current.Find<IAdNetwork>();

    string Provider { get; }

    /// <summary>He could begin now.</summary>
    bool IsReady { get; }

    /// <summary>Praises something. The task ends when the player is back where he was.</summary>
    /// <param name="reward">What the player gets for it; none for an advertisement that pays nothing.</param>
    /// <param name="heard">Called when it was heard to its end, while it can still be seen.</param>
    Task<ViewResult> Show(AdRewardInfo? reward, Action heard);
}
