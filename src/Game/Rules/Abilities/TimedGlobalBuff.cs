namespace FiveChairs.Game;

/// <summary>A bonus for the whole party that lasts some minutes of real time.</summary>
public sealed class TimedGlobalBuff : INamed
{
    public string Name { get; set; } = "";

    public DateTime startDateTime { get; set; }

    /// <summary>By which items, rewards and friends know it: its name.</summary>
    public string buffId { get => field.Length > 0 ? field : Name; set; } = "";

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

    [Authored("icon"), Refers("sprites")]
    public string iconName { get; set; } = "";

    [Authored, Refers("texts/Interface")]
    public string effectNameKey { get => field.Length > 0 ? field : $"TimedBuff_{buffId}_Name"; set; } = "";

    [Authored, Refers("texts/Interface")]
    public string effectDescriptionKey { get => field.Length > 0 ? field : $"TimedBuff_{buffId}_Description"; set; } = "";

    [Authored, Refers("texts/DynamicDescriptions")]
    public string shortDescriptionKey { get => field.Length > 0 ? field : $"TimedBuff_{buffId}"; set; } = "";

    /// <summary>The friend who sent it.</summary>
    public string senderName { get; set; } = "";

    /// <summary>Its icon on the table, while it has one.</summary>
    public TimedBuffIcon? uiIconReference { get; set; }

    public DateTime End => startDateTime.AddMinutes(duration);

    public bool IsExpired => End < Clock.Current.UtcNow;

    public int valueInt => (int)MathF.Round(value);

    public string GetName => Texts.Current.Get(effectNameKey);

    public string GetDescription => Texts.Current.Get(effectDescriptionKey, Texts.DefaultSheet, value < 1 ? ShownValue : value);

    /// <summary>With its time: "25 % more experience (30 minutes)".</summary>
    public string ShortDescription
    {
        get
        {
            var text = Texts.Current.Get(shortDescriptionKey, "DynamicDescriptions", ShownValue);
            return $"{text} ({MathF.Round(duration)} {Texts.Current.Get("Minutes")})";
        }
    }

    /// <summary>Shares in percent.</summary>
    private int ShownValue => (int)MathF.Round(value < 1 ? value * 100 : value);

    /// <summary>One that runs from now on, or from a saved start.</summary>
    public TimedGlobalBuff Start(DateTime start, float minutes, string sender = "")
    {
        var running = (TimedGlobalBuff)MemberwiseClone();
        (running.startDateTime, running.duration, running.senderName) = (start, minutes, sender);
        return running;
    }
}
