namespace FiveChairs.Screens;

/// <summary>What one press does for those on the floor before the party goes on: something from the bag, else as much as the gold pays for.</summary>
public sealed class HelpUp
{
    private readonly Item? _item;
    private readonly List<Revival> _raised;
    private readonly int _price;

    public HelpUp(IReadOnlyCollection<PlayerCharacter> fallen)
    {
        _raised = Revival.WithinMeans(fallen);
        if (_raised is [{ Cost: 0 }, ..] || Revival.WakingItem is not { } item)
        {
            _price = _raised.Sum(static way => way.Price);
            return;
        }

        _item = item;
        _raised = [.. fallen.Take(Bag.Current.ItemInventory[item]).Select(static member => new Revival(member))];
    }

    public static List<PlayerCharacter> Fallen => [.. Party.Current.Players.Values.Where(static member => member.IsDead)];

    public bool IsPossible => _raised.Count > 0;

    /// <summary>Nobody spends gold by going on pressing the same key.</summary>
    public bool IsFree => IsPossible && _price == 0;

    public string Caption => _item?.ItemName(1) ?? (Texts.Current.Get("Quest_Fallen_Button", Texts.DefaultSheet, Helper.NumberToHuman(_price)) is var offer && _price > 0
        ? offer : offer.Replace("[icon_gold]0", "", StringComparison.Ordinal).Trim()); // beginners get up for nothing

    public static string Question(IEnumerable<PlayerCharacter> fallen) =>
        Texts.Current.Get("Quest_Fallen", Texts.DefaultSheet, Helper.Listed(fallen.Select(static member => member.CharacterName(1))));

    public void Give() => _raised.ForEach(way => MasterManager.Instance?.Resurrect(way, _item is null ? way.PayLeast : () => way.Use(_item)));
}
