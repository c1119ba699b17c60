namespace FiveChairs.Game;

/// <summary>A bonus for the whole party that lasts some minutes of real time.</summary>
public sealed class TimedGlobalBuff : INamed
{
    public string Name { get; set; } = "";

    public DateTime StartDateTime { get; set; }

    /// <summary>By which items, rewards and friends know it: its name.</summary>
    public string BuffId { get => field.Length > 0 ? field : Name; set; } = "";

    [Authored("type")]
    public GlobalBuffType BuffType { get; set; }

    [Authored]
    public bool AvailableInGachaChest { get; set; }

    [Authored]
    public bool AvailableInDiamondChest { get; set; }

    [Authored]
    public bool RandomFriendBuff { get; set; }

    [Authored]
    public int Price { get; set; } = 1000;

    /// <summary>A share (0.25 is 25 %) or a whole amount, by type.</summary>
    [Authored]
    public float Value { get; set; }

    [Authored("minutes")]
    public float Duration { get; set; } = 30;

    [Authored("icon"), Refers("art")]
    public string IconName { get; set; } = "";

    [Authored, Refers("texts/Interface")]
    public string EffectNameKey { get => field.Length > 0 ? field : $"TimedBuff_{BuffId}_Name"; set; } = "";

    [Authored, Refers("texts/Interface")]
    public string EffectDescriptionKey { get => field.Length > 0 ? field : $"TimedBuff_{BuffId}_Description"; set; } = "";

    [Authored, Refers("texts/DynamicDescriptions")]
    public string ShortDescriptionKey { get => field.Length > 0 ? field : $"TimedBuff_{BuffId}"; set; } = "";

    /// <summary>The friend who sent it.</summary>
    public string SenderName { get; set; } = "";

    /// <summary>Its icon on the table, while it has one.</summary>
    public Component? UiIconReference { get; set; }

    public DateTime End => StartDateTime.AddMinutes(Duration);

    /// <summary>Friends may send it.</summary>
    public bool IsForFriends => GameConfiguration.Current.FriendBuffs.Buffs is { Count: > 0 } chosen ? chosen.Contains(BuffId) : RandomFriendBuff;

    public bool IsExpired => End < Clock.Current.UtcNow;

    public int ValueInt => (int)MathF.Round(Value);

    public string GetName => Texts.Current.Get(EffectNameKey);

    public string GetDescription => Texts.Current.Get(EffectDescriptionKey, Texts.DefaultSheet, Value < 1 ? ShownValue : Value);

    /// <summary>With its time: "25 % more experience (30 minutes)".</summary>
    public string ShortDescription
    {
        get
        {
            var text = Texts.Current.Get(ShortDescriptionKey, "DynamicDescriptions", ShownValue);
            return text + Texts.Current.Language.Aside(Texts.Current.Get("Minutes", parameters: MathF.Round(Duration)));
        }
    }

    /// <summary>Shares in percent.</summary>
    private int ShownValue => (int)MathF.Round(Value < 1 ? Value * 100 : Value);

    /// <summary>One that runs from now on, or from a saved start.</summary>
    public TimedGlobalBuff Start(DateTime start, float minutes, string sender = "")
    {
        var running = (TimedGlobalBuff)MemberwiseClone();
        (running.StartDateTime, running.Duration, running.SenderName) = (start, minutes, sender);
        return running;
    }
}
