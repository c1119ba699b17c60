namespace FiveChairs.Game;

/// <summary>
/// The one count of the player's diamonds. The backend pays and takes at once; the game counts them later, when the player
/// sees it happen. What was paid and not yet counted is known here, so nothing is paid twice or forgotten.
/// </summary>
public sealed class DiamondLedger(LedgerState state)
{
    // Granted and taken, but not yet counted by the game.
    private int _granted;
    private int _taken;

    /// <summary>None in games without a backend.</summary>
    public static DiamondLedger? Current => Scene.Current.Find<DiamondLedger>();

    public int Balance => state.Diamonds;

    /// <summary>As many as the game shows by now.</summary>
    public int Counted => state.Diamonds - _granted + _taken;

    /// <summary>The backend gives some.</summary>
    public VirtualCurrencyReport Grant(int amount)
    {
        amount = Math.Clamp(amount, 0, int.MaxValue - state.Diamonds);
        state.Diamonds += amount;
        _granted += amount;
        return new(state.Diamonds, amount);
    }

    /// <summary>The backend takes the price of something. False, and nothing is taken, when there aren't enough.</summary>
    public bool TryTake(int price)
    {
        if (price < 0 || price > state.Diamonds)
            return false;
        state.Diamonds -= price;
        _taken += price;
        return true;
    }

    /// <summary>The game counted some more: such as the backend gave, else its own.</summary>
    public void Gained(int amount)
    {
        var known = Math.Clamp(amount, 0, _granted);
        _granted -= known;
        state.Diamonds = (int)Math.Clamp((long)state.Diamonds + amount - known, 0, int.MaxValue);
    }

    /// <summary>The game took some off its count: such as the backend took, else for something of its own.</summary>
    public void Spent(int amount)
    {
        var known = Math.Min(amount, _taken);
        _taken -= known;
        state.Diamonds = Math.Max(0, state.Diamonds - (amount - known));
    }
}
