using System.Numerics;

namespace FiveChairs.Game;

/// <summary>The room as it is seen.</summary>
public interface ITable
{
    /// <summary>None in games without a room, such as simulations.</summary>
    static ITable? Current => Scene.Current.Find<ITable>();

    /// <summary>A change of place is on its way; the player waits for it.</summary>
    static bool IsPlaceChanging => Current is { IsChanging: true };

    bool IsChanging { get; }

    /// <summary>The story may send the game master away.</summary>
    bool IsMasterInStory { get; set; }

    /// <summary>False while monsters stand where he sits.</summary>
    bool HasRoomForMaster { set; }

    /// <summary>From left to right; none before the room was first seen.</summary>
    IReadOnlyList<SceneObject> Chairs { get; }

    /// <summary>All that trembles with the room.</summary>
    IEnumerable<SceneObject> Layers { get; }

    /// <summary>Something heavy comes down.</summary>
    void Shake(Vector2 strength, float seconds);

    /// <summary>The chair appears, flashing; the next can follow before that is over.</summary>
    IEnumerator<Wait> Reveal(int chair);

    /// <summary>The party stands where it stood, but it looks different there.</summary>
    void RefreshPlace();

    /// <summary>Another world is behind the table at once. One that nobody has drawn yet would leave a hole there.</summary>
    void ShowWorld(string background);

    /// <summary>Shows or hides something within the picture of the place.</summary>
    void ShowInPlace(string effect, bool shown);

    /// <summary>Announces a place. Another one that comes meanwhile isn't announced.</summary>
    void ShowPlaceName(string text);

    /// <summary>One for each time that the campaign was begun again; none for the first round.</summary>
    void ShowTrophy(int round);

    /// <summary>Shows which trap has gone off; none takes the sign away.</summary>
    void ShowTrap(Condition.ConditionType? type);

    /// <summary>Makes the places where monsters stand to be seen and tapped.</summary>
    IMonsterTable LayMonsterTable();

    /// <summary>Takes away what is shown over the fighters.</summary>
    void ClearEffects();

    /// <summary>Covers everything with black, or takes it away again.</summary>
    void FadeToBlack(float alpha, float seconds);

    /// <summary>A new player has done what the notes on the buttons asked for.</summary>
    void RemoveHints();
}
