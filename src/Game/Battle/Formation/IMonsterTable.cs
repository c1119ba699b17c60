using System.Numerics;

namespace FiveChairs.Game;

/// <summary>The part of the table where the monsters stand to be seen, with a place to tap for each of the seven slots.</summary>
public interface IMonsterTable
{
    /// <summary>They hang below it.</summary>
    SceneObject Object { get; }

    IReadOnlyList<IMonsterSpot> Spots { get; }

    /// <summary>How far apart two columns are drawn.</summary>
    float StepFor(Character.EnemySize largest);

    /// <summary>Everyone has a column; around a boss some stand elsewhere.</summary>
    void Arrange();

    /// <summary>Gives a monster the size and the depth that it has in this place.</summary>
    void Fit(MonsterCharacter monster, MonsterManager.Place place);

    /// <summary>Before a battle the monsters stand over the screen that chooses them.</summary>
    void UpdateDepth(bool inBattle);
}

/// <summary>Where one monster can be tapped.</summary>
public interface IMonsterSpot
{
    Vector2 Position { get; set; }

    bool Active { get; set; }

    /// <summary>Whether it can be pressed.</summary>
    bool IsEnabled { get; set; }

    HitBox? Collider { get; }
}
