namespace FiveChairs.Game;

/// <summary>Numbers that the backend may change while people play.</summary>
public interface IRemoteConfiguration
{
    static IRemoteConfiguration Current => Scene.Current.Find<IRemoteConfiguration>() ?? GameConfiguration.Usual;

    /// <summary>Percent of all gold found; none when unset.</summary>
    float? GoldTax { get; }

    /// <summary>Mana that each level of a skill after the first adds.</summary>
    int ManaCostIncreasePerLevel { get; }

    /// <summary>Experience for the next level: the first times the level squared, and the second.</summary>
    (float Multiplier, float Flat) LevelRequirement { get; }

    /// <summary>Experience for a monster of level 1, and for each further level.</summary>
    (float Flat, float PerLevel) MonsterExperience { get; }

    /// <summary>What it costs to make a member anew: gold times the level to this power.</summary>
    (float Gold, float LevelExponent) CharacterReset { get; }

    /// <summary>Experience for a quest: the first, and the second times the party's level squared.</summary>
    (float Flat, float Multiplier) QuestExperience { get; }

    /// <summary>Gold that a hop on the map costs each member.</summary>
    int CharacterTravelCost { get; }

    BattleGold BattleGold { get; }

    GreenItemsConfig GreenDropChances { get; }

    /// <summary>The travelling merchant.</summary>
    ItemShopConfig ItemShop { get; }

    NewGamePlusConfig NGPlus { get; }

    DailyDungeonConfig DailyDungeon { get; }

    EconomyConfig Economy { get; }
}
