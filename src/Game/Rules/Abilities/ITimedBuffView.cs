namespace FiveChairs.Game;

/// <summary>Shows the player which timed buffs run.</summary>
public interface ITimedBuffView
{
    /// <summary>None in games without screens.</summary>
    static ITimedBuffView? Current => Scene.Current.Find<ITimedBuffView>();

    /// <summary>Welcomes a buff that has just begun.</summary>
    void AddEffect(TimedGlobalBuff effect);

    /// <summary>Shows that a running buff got more time.</summary>
    void ExtendEffect(TimedGlobalBuff effect);

    void RemoveIcon(TimedGlobalBuff buff);

    /// <summary>Moves every icon to its row.</summary>
    void RefreshIcons();

    /// <summary>Forgets everything: the party leaves the campaign.</summary>
    void ClearAndHide();
}
