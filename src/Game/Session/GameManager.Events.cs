namespace FiveChairs.Game;

public sealed partial class GameManager
{
    /// <summary>The party stands in another place.</summary>
    public static event Action<Place> PlaceChanged
    {
        add => SessionEvents.Current.PlaceChanged += value;
        remove => SessionEvents.Current.PlaceChanged -= value;
    }

    /// <summary>With what came in or, negative, went out.</summary>
    public static event Action<int> GoldChanged
    {
        add => SessionEvents.Current.GoldChanged += value;
        remove => SessionEvents.Current.GoldChanged -= value;
    }

    /// <summary>The same for diamonds.</summary>
    public static event Action<int> HardCurrencyChanged
    {
        add => SessionEvents.Current.HardCurrencyChanged += value;
        remove => SessionEvents.Current.HardCurrencyChanged -= value;
    }

    /// <summary>Somebody moved between the tavern and the table.</summary>
    public static event Action PartyChanged
    {
        add => SessionEvents.Current.PartyChanged += value;
        remove => SessionEvents.Current.PartyChanged -= value;
    }
}
