/*
 * Keeps a set of switch names for the current scene, where a name in the set means on. Each
 * property reads and writes its own entry through IsOn and Set, which get the property's name from
 * the compiler. Callers may also pass a name from Switches.
 */
using System.Runtime.CompilerServices;

namespace FiveChairs.Game;

/// <summary>Switches for trying the rules out; all off in a normal game.</summary>
public sealed class Cheats
{
    private readonly HashSet<string> _on = [];

    /// <summary>Whether the player has started the game for that. Nobody else sees or can do anything of it.</summary>
    public static bool AreOffered => Settings.Current.GetBool("cheats");

    /// <summary>
    /// A new switch needs a property and an entry here; the property alone works but isn't listed.
    /// </summary>
    public static IReadOnlyList<string> Switches { get; } =
    [
        nameof(PlayersAlwaysGoFirst),
        nameof(DisableEnemyAI),
        nameof(IgnoreAllDamage),
        nameof(IgnoreAllManaCost),
        nameof(AlwaysDealCriticals),
        nameof(AlwaysCounter),
        nameof(SkillsFreeTargeting),
    ];

    public static bool AlwaysCounter { get => IsOn(); set => Set(value); }

    public static bool AlwaysDealCriticals { get => IsOn(); set => Set(value); }

    public static bool DisableEnemyAI { get => IsOn(); set => Set(value); }

    public static bool IgnoreAllDamage { get => IsOn(); set => Set(value); }

    public static bool IgnoreAllManaCost { get => IsOn(); set => Set(value); }

    public static bool PlayersAlwaysGoFirst { get => IsOn(); set => Set(value); }

    public static bool SkillsFreeTargeting { get => IsOn(); set => Set(value); }

    /// <summary>
    /// Made at first use, even by a mere read, and then found again in the scene.
    /// </summary>
    private static Cheats Current => Scene.Current.Find<Cheats>() ?? Scene.Current.Provide(new Cheats());

    public static bool IsOn([CallerMemberName] string name = "") => Current._on.Contains(name);

    public static void Set(bool isOn, [CallerMemberName] string name = "")
    {
        if (isOn)
            Current._on.Add(name);
        else
            Current._on.Remove(name);
    }
}
