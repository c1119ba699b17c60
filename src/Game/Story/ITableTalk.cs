namespace FiveChairs.Game;

/// <summary>Talk at the table. Games without one, as in simulations, are silent.</summary>
public interface ITableTalk
{
    static ITableTalk? Current => Scene.Current.Find<ITableTalk>();

    /// <summary>Perhaps a remark for the occasion; <paramref name="index"/> says who speaks, -1 leaves it to the line.</summary>
    void RandomChat(ChatCategory category, float probability, int index = -1);

    /// <summary>A remark in any case.</summary>
    void ShowRandomChat(ChatCategory category);

    /// <summary>Says lines of a script one after the other, then calls back.</summary>
    void AddChat(IReadOnlyList<Chat> chats, Action ended) => ended();
}
