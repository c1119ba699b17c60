namespace FiveChairs.Screens;

/// <summary>Writes the label beside it letter by letter, on real time. All of the text has its place from the start.</summary>
public sealed class TypewriterEffect : LetterEffect
{
    private float _written;
    private int _cut;

    public float LettersASecond { get; set; } = 20;

    public bool IsWriting { get; private set; }

    public override void Activated()
    {
        base.Activated();
        Restart();
    }

    public void Restart()
    {
        (_written, _cut, IsWriting) = (0, 0, true);
        Write();
    }

    /// <summary>Writes the rest at once.</summary>
    public void Finish()
    {
        if (!IsWriting)
            return;
        IsWriting = false;
        Show(FullText);
    }

    public override void EachFrame()
    {
        if (!IsWriting)
            return;
        _written += LettersASecond * Clock.Current.RealDelta;
        Write();
    }

    private void Write()
    {
        var before = _cut;
        while (_cut < Math.Min(_written, FullText.Length))
            _cut += Markup.UnitAt(FullText, _cut);
        if (_cut >= FullText.Length)
            Finish();
        else if (_cut != before || _cut == 0)
            Show($"{FullText[.._cut]}[00]{FullText[_cut..]}");
    }
}
