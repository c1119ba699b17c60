namespace FiveChairs.Game;

/// <summary>What the party knows about monsters.</summary>
public interface IBestiary
{
    static IBestiary? Current => Scene.Current.Find<IBestiary>();

    /// <summary>The party has beaten something worth writing down; from then on it can look things up.</summary>
    bool Unlocked { get; }

    /// <summary>Extra damage against a monster whose weak spots are known.</summary>
    int GetSoftSpotBonus(Character monster);

    /// <summary>How much of a monster's entry is filled, 0 to 1; null for a name that has none.</summary>
    float? GetProgress(string monster) => null;

    /// <summary>Turns to a monster's page.</summary>
    void Open(string monster);
}
