namespace FiveChairs.Game;

/// <summary>A bonus for the whole party that lasts some minutes of real time.</summary>
public sealed partial class TimedGlobalBuff : INamed
{
    public string Name { get; set; } = "";

    public DateTime startDateTime { get; set; }

    [Authored("id")]
    public string buffId { get; set; } = "";

    [Authored("type")]
    public GlobalBuffType buffType { get; set; }

    [Authored]
    public bool availableInGachaChest { get; set; }

    [Authored]
    public bool availableInDiamondChest { get; set; }

    [Authored]
    public bool randomFriendBuff { get; set; }

    [Authored]
    public int price { get; set; } = 1000;

    /// <summary>A share (0.25 is 25 %) or a whole amount, by type.</summary>
    [Authored]
    public float value { get; set; }

    [Authored("minutes")]
    public float duration { get; set; } = 30;

    [Authored("icon")]
    public string iconName { get; set; } = "";

    [Authored, Refers("texts/Interface")]
    public string effectNameKey { get; set; } = "";

    [Authored, Refers("texts/Interface")]
    public string effectDescriptionKey { get; set; } = "";

    [Authored, Refers("texts/DynamicDescriptions")]
    public string shortDescriptionKey { get; set; } = "";

    /// <summary>The friend who sent it.</summary>
    public string senderName { get; set; } = "";
}
