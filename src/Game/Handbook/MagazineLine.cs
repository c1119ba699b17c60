namespace FiveChairs.Game;

/// <summary>One thing on a page of the magazine.</summary>
/// <param name="Kind">One of the names here.</param>
/// <param name="Text">Below a picture: what it says.</param>
public sealed record MagazineLine(string Kind, string Text, string Picture)
{
    public const string Head = "head";
    public const string By = "by";
    public const string Paragraph = "text";

    /// <summary>They are numbered.</summary>
    public const string Point = "point";

    public const string Question = "ask";
    public const string Answer = "answer";
    public const string Tip = "tip";
    public const string Photo = "picture";
    public const string Ad = "ad";

    /// <summary>A small advertisement with the word of a <see cref="Game.Coupon"/>.</summary>
    public const string Coupon = "coupon";

    public static readonly string[] Kinds = [Head, By, Paragraph, Point, Question, Answer, Tip, Photo, Ad, Coupon];
}
