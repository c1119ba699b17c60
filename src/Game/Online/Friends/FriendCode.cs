using System.Security.Cryptography;
using System.Text.RegularExpressions;

namespace FiveChairs.Game;

/// <summary>A word that everybody can spell and four digits, such as "SOUP-4417".</summary>
public static partial class FriendCode
{
    public const string Example = "SOUP-4417";

    private const int Digits = 4;
    private const int LongestWord = 6;

    private static readonly string[] Words =
    [
        "SOUP", "BOOT", "GOAT", "LAMP", "CAKE", "DICE", "FROG", "HAT", "JAM", "KING", "MOON", "NOSE", "OVEN", "PIE", "ROPE", "SOCK",
        "TENT", "TOAD", "WOLF", "BEAR", "BELL", "BIRD", "BOAT", "BOOK", "CAT", "COIN", "CORN", "DOG", "DOOR", "DRUM", "DUCK", "EGG",
        "FISH", "FORK", "GHOST", "HORN", "HORSE", "KEY", "LEMON", "MAP", "MILK", "MOUSE", "NEST", "ONION", "OWL", "PEAR", "PIG", "PLUM",
        "RAIN", "RING", "SHIP", "SNOW", "SPOON", "STAR", "SWORD", "TABLE", "TEA", "TOAST", "TREE", "TROLL", "WAGON", "WITCH", "WORM", "CHAIR",
    ];

    public static string Make() => $"{Words[RandomNumberGenerator.GetInt32(Words.Length)]}-{RandomNumberGenerator.GetInt32(10_000):0000}";

    /// <summary>Whether somebody could have it.</summary>
    public static bool IsWhole(string code) =>
        code.IndexOf('-', StringComparison.Ordinal) is > 0 and <= LongestWord and var dash
        && code.Length == dash + 1 + Digits && Tidy(code) == code;

    /// <summary>Puts right what was typed: small letters, blanks, a missing dash. Of a whole letter with a code in it, the code is left.</summary>
    public static string Tidy(string typed)
    {
        if (Whole().Matches(typed) is { Count: > 0 } codes)
            return $"{codes[^1].Groups[1].Value.ToUpperInvariant()}-{codes[^1].Groups[2].Value}";
        var letters = string.Concat(typed.Where(char.IsAsciiLetter).Take(LongestWord)).ToUpperInvariant();
        var digits = string.Concat(typed.SkipWhile(static letter => !char.IsAsciiDigit(letter)).Where(char.IsAsciiDigit).Take(Digits));
        return digits.Length == 0 ? letters : $"{letters}-{digits}";
    }

    [GeneratedRegex("(?<![A-Za-z])([A-Za-z]{1,6})[ -]*([0-9]{4})")]
    private static partial Regex Whole();
}
