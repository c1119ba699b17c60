namespace FiveChairs.Game;

/// <summary>Switches for trying the rules out; all off in a normal game.</summary>
public sealed class Cheats
{
    private bool _alwaysCounter;
    private bool _alwaysDealCriticals;
    private bool _disableEnemyAI;
    private bool _ignoreAllDamage;
    private bool _ignoreAllManaCost;
    private bool _playersAlwaysGoFirst;
    private bool _skillsFreeTargeting;

    public static bool AlwaysCounter { get => Current._alwaysCounter; set => Current._alwaysCounter = value; }

    public static bool AlwaysDealCriticals { get => Current._alwaysDealCriticals; set => Current._alwaysDealCriticals = value; }

    public static bool DisableEnemyAI { get => Current._disableEnemyAI; set => Current._disableEnemyAI = value; }

    public static bool IgnoreAllDamage { get => Current._ignoreAllDamage; set => Current._ignoreAllDamage = value; }

    public static bool IgnoreAllManaCost { get => Current._ignoreAllManaCost; set => Current._ignoreAllManaCost = value; }

    public static bool PlayersAlwaysGoFirst { get => Current._playersAlwaysGoFirst; set => Current._playersAlwaysGoFirst = value; }

    public static bool SkillsFreeTargeting { get => Current._skillsFreeTargeting; set => Current._skillsFreeTargeting = value; }

    private static Cheats Current => Scene.Current.Find<Cheats>() ?? Scene.Current.Provide(new Cheats());
}
