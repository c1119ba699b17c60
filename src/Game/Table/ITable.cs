using System.Numerics;

namespace FiveChairs.Game;

/// <summary>What the rules need of the room as it is seen. All that is merely to be seen listens to what they tell.</summary>
public interface ITable
{
    /// <summary>None in games without a room, such as simulations.</summary>
    static ITable? Current => Scene.Current.Find<ITable>();

    /// <summary>A change of place is on its way; the player waits for it.</summary>
    static bool IsPlaceChanging => Current is { IsChanging: true };

    bool IsChanging { get; }

    /// <summary>From left to right; none before the room was first seen.</summary>
    IReadOnlyList<SceneObject> Chairs { get; }

    /// <summary>The chair appears, flashing; the next can follow before that is over.</summary>
    IEnumerator<Wait> Reveal(int chair);

    /// <summary>Gold goes from the party's purse to whoever wanted it for the quest.</summary>
    IEnumerator<Wait> HandOver(int gold);

    /// <summary>Where in the scene a piece of furniture has its middle.</summary>
    Vector2 PlaceOf(Goodie piece);

    /// <summary>Makes the places where monsters stand to be seen and tapped.</summary>
    IMonsterTable LayMonsterTable();
}
