namespace FiveChairs.Screens;

/// <summary>Lets a light run over the letters of the label beside it.</summary>
public sealed class AnimateLabelHighlight : LetterEffect
{
    private const string Light = "[FFFFFF]";

    private int _lit = -1;

    /// <summary>Runs a second.</summary>
    public float SpeedFactor { get; set; } = 1;

    public override void EachFrame()
    {
        var share = (float)(Clock.Current.Game * SpeedFactor % 1);
        var letter = (int)(share * FullText.Length);
        if (letter == _lit)
            return;
        _lit = letter;
        var start = 0;
        while (start < FullText.Length && start + Markup.UnitAt(FullText, start) <= letter)
            start += Markup.UnitAt(FullText, start);
        // It jumps over tags and icons.
        if (start < FullText.Length && Markup.UnitAt(FullText, start) == 1)
            Show($"{FullText[..start]}{Light}{FullText[start]}[-]{FullText[(start + 1)..]}");
    }
}
