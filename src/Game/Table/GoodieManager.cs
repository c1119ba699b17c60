namespace FiveChairs.Game;

/// <summary>Knows all furniture, and what of it is unlocked and stands in the room. The shared save alone remembers that.</summary>
public sealed partial class GoodieManager : Component
{
    private readonly List<Goodie> _availableGoodies = [];
    private readonly Dictionary<string, Goodie> _byName = [];

    /// <summary>None in scenes before the game table.</summary>
    public static GoodieManager? Instance => Scene.Current.Find<GoodieManager>();

    /// <summary>Another piece stands somewhere.</summary>
    public event Action? RoomChanged;

    /// <summary>Every piece there is.</summary>
    public List<Goodie> AllGoodies => MenuLibrary.Instance.Goodies;

    private static SaveData.Goodies? Saved => SaveManager.Shared?.Goodies;

    public override void Wake()
    {
        Scene.Current.Provide(this);
        RefreshList();
    }

    public override void Destroyed() => Scene.Current.Withdraw(this);

    /// <summary>Puts the pieces on offer in order.</summary>
    public void RefreshList()
    {
        _availableGoodies.Clear();
        _byName.Clear();
        foreach (var piece in AllGoodies)
            _byName.TryAdd(piece.Name, piece);
        _availableGoodies.AddRange(AllGoodies.OrderBy(static piece => piece.SpriteName, StringComparer.CurrentCulture));
    }

    public List<Goodie> GetGoodiesForSlot(GoodieSlot slot) => _availableGoodies.FindAll(piece => piece.Slot == slot);

    public bool GoodieSlotVisible(GoodieSlot slot) => GetGoodiesForSlot(slot).Exists(GoodieVisible);

    /// <summary>Whether the shop shows it.</summary>
    public bool GoodieVisible(Goodie goodie) => !goodie.IsPlaceholder && (goodie.Purchasable || IsGoodieUnlocked(goodie));

    public bool IsGoodieUnlocked(Goodie goodie) => goodie.IsPlaceholder || Saved?.UnlockedGoodies.Contains(goodie.Name) == true;

    /// <summary>What stands there: the chosen piece, or the empty look.</summary>
    public Goodie? GetActiveGoodieForSlot(GoodieSlot slot) =>
        Saved?.ActiveGoodies.GetValueOrDefault(slot) is { } name && GetGoodie(name) is { } chosen ? chosen : GetDefaultGoodieForSlot(slot);

    public Goodie? GetDefaultGoodieForSlot(GoodieSlot goodieSlot) =>
        _availableGoodies.Find(piece => piece.Slot == goodieSlot && piece.IsPlaceholder);

    public bool IsGoodieActive(Goodie goodie) => GetActiveGoodieForSlot(goodie.Slot)?.Name == goodie.Name;

    public bool IsGoodieNextLevelAvailable(Goodie goodie) =>
        !goodie.IsPlaceholder && IsGoodieUnlocked(goodie) && goodie.GetLevel > 0 && goodie.GetLevel < goodie.MaxLevel;

    /// <summary>What its next level costs in diamonds, the first one included; null when there is none.</summary>
    public int? PriceOf(Goodie goodie) => !IsGoodieUnlocked(goodie) ? goodie.Price
        : IsGoodieNextLevelAvailable(goodie) ? goodie.NextLevelPrice
        : null;

    /// <summary>Names the next level in the furniture store.</summary>
    public string GetGoodieUpgradeID(Goodie goodie) => goodie.GetLevel > 0 ? $"{goodie.Name}_{goodie.GetLevel + 1}" : "";

    /// <summary>Shows an unlocked piece in its slot.</summary>
    public bool SetGoodieActive(Goodie goodie)
    {
        if (Saved is not { } saved || !IsGoodieUnlocked(goodie))
            return false;
        saved.ActiveGoodies[goodie.Slot] = goodie.Name;
        Rearranged();
        return true;
    }

    public void DeactivateGoodieForSlot(GoodieSlot slot)
    {
        Saved?.ActiveGoodies.Remove(slot);
        Rearranged();
    }

    /// <summary>The room is as it was before anything was put into it.</summary>
    public void ResetWindow()
    {
        Saved?.ActiveGoodies.Clear();
        Rearranged();
    }

    /// <summary>Puts an owned piece in its place, or takes it away.</summary>
    public bool Toggle(Goodie goodie)
    {
        if (!IsGoodieUnlocked(goodie))
            return false;
        var isChosen = !IsGoodieActive(goodie);
        if (isChosen)
            SetGoodieActive(goodie);
        else
            DeactivateGoodieForSlot(goodie.Slot);
        StatsCenter.MallStoreEvent(isChosen ? "furniture_activated" : "furniture_deactivated", goodie.Name.ToLowerInvariant(), "", "");
        return true;
    }

    public Goodie? GetGoodie(string name) => _byName.GetValueOrDefault(name);

    public Goodie? GetWithId(string id) => AllGoodies.Find(piece => piece.StoreID == id);

    private void Rearranged()
    {
        Character.FurnitureChanged();
        RoomChanged?.Invoke();
    }
}
