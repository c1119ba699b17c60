/*
 * Pairs a kind of roll with its picture, its sign and the colour of its verdict: Of picks them,
 * and After turns them into the look of a die at rest.
 */
namespace FiveChairs.Screens;

/// <summary>How a die looks for what it is rolled for.</summary>
public readonly record struct DieLook(string Face, string Sign, Colour Word)
{
    private const string FailedFace = "dice_bw";

    private static readonly Colour FailedWord = Colour.Hex("E3C9A0");

    /// <summary>
    /// A kind without its own entry gets an empty Face, for which After returns the failed look
    /// even on success.
    /// </summary>
    public static DieLook Of(AttributeRollType rollType) => rollType switch
    {
        AttributeRollType.Body => new("dice_red", "icon_body", Colour.Hex("FFB3A0")),
        AttributeRollType.Senses => new("dice", "icon_senses", Colour.Hex("C5EE8F")),
        AttributeRollType.Mind => new("dice_blue", "icon_mind", Colour.Hex("9ED8F5")),
        AttributeRollType.GenericOneDie => new("dice_neutral", "", Skin.Paper),
        _ => new("", "", FailedWord),
    };

    /// <summary>The same once it lies still.</summary>
    public DieLook After(bool success) => success && Face.Length > 0 ? this : this with { Face = FailedFace, Word = FailedWord };
}
