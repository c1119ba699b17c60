namespace FiveChairs.Screens;

/// <summary>All that the game has to know of a screen. It stands in the screen's own class, and <see cref="ScreenList"/> names it.</summary>
/// <param name="Panel">The name of its layer; none for a state that only says what becomes of the others.</param>
/// <param name="Depth">Of two layers in sight the higher lies on top and gets the player's input.</param>
/// <param name="Make">What stands on the layer. It is made at the start and builds itself when it is first shown.</param>
/// <param name="States">It is shown when one of these is asked for.</param>
public sealed record ScreenRow(string? Panel, int Depth, Func<Component[]> Make, params PanelStates[] States)
{
    public ScreenRow(params PanelStates[] states)
        : this(null, 0, static () => [], states)
    {
    }

    /// <summary>Opens over the screen below, which stays as it is.</summary>
    public bool IsPopUp { get; init; }

    /// <summary>Whether this pop-up holds the game while it is open.</summary>
    public bool Pauses { get; init; }

    /// <summary>The game goes on while a pop-up is open over this screen.</summary>
    public bool RunsOn { get; init; }

    /// <summary>The party's portraits make room.</summary>
    public bool HidesHud { get; init; }

    /// <summary>A window lies where the icons of the timed buffs stand.</summary>
    public bool HidesTimedBuffs { get; init; }

    /// <summary>Nothing else is seen, not even the table.</summary>
    public bool HidesTable { get; init; }

    /// <summary>The screen that it was opened from stays in sight.</summary>
    public bool KeepsOthers { get; init; }

    /// <summary>The tavern stays in sight when it was opened from there.</summary>
    public bool KeepsTavern { get; init; }

    /// <summary>What is said at the table meanwhile waits until it is closed: words would lie over what one reads here.</summary>
    public HeldTalk Holds { get; init; }

    /// <summary>Where two screens share a state: whether this one is meant now.</summary>
    public Func<bool>? IsMeant { get; init; }

    /// <summary>While it says no, the layer isn't shown, whatever state is asked for.</summary>
    public Func<bool>? MayOpen { get; init; }

    /// <summary>Its own code shows and hides it, whatever state is asked for.</summary>
    public bool ShowsItself { get; init; }

    /// <summary>Shown from the start, and never hidden.</summary>
    public bool IsAlwaysThere { get; init; }

    /// <summary>Lets rules find a screen that answers them before it is first shown. Somebody else may answer already, as in demonstrations.</summary>
    public static TScreen Provide<TService, TScreen>(TScreen screen)
        where TService : class
        where TScreen : class, TService
    {
        if (!Scene.Current.Has<TService>())
            Scene.Current.Provide<TService>(screen);
        return Scene.Current.Provide(screen);
    }
}
