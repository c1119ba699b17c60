namespace FiveChairs.Game;

/// <summary>Numbers that the backend may change while people play. Without any, the rules have their own.</summary>
public interface IRemoteConfiguration
{
    static IRemoteConfiguration? Current => Scene.Current.Find<IRemoteConfiguration>();

    /// <summary>Percent of all gold found; none when unset.</summary>
    float? GoldTax { get; }

    /// <summary>Mana that each level of a skill after the first adds.</summary>
    int? ManaCostIncreasePerLevel => null;
}
