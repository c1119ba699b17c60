namespace FiveChairs.Game;

/// <summary>Numbers that the backend may change while people play. Without any, the rules have their own.</summary>
public interface IRemoteConfiguration
{
    static IRemoteConfiguration? Current => Scene.Current.Find<IRemoteConfiguration>();

    /// <summary>Percent of all gold found; none when unset.</summary>
    float? GoldTax { get; }

    /// <summary>Mana that each level of a skill after the first adds.</summary>
    int? ManaCostIncreasePerLevel => null;

    /// <summary>Experience for the next level: the first times the level squared, and the second.</summary>
    (float Multiplier, float Flat)? LevelRequirement => null;

    BattleGold? BattleGold => null;

    /// <summary>Whether the loot chests also show those for diamonds.</summary>
    bool ShowDiamondChests => false;

    /// <summary>Experience for a monster of level 1, and for each further level.</summary>
    (float Flat, float PerLevel)? MonsterExperience => null;
}
