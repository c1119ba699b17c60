/*
 * Stacks the lines of the credits below each other on one roll, then moves the roll upwards as a
 * whole. Sections are added first, the thanks last, and only then does RollCredits run, since it
 * takes its goal from the height reached so far. EachFrame fades each line by its own height in
 * the window. Clear empties the roll for another round.
 */
namespace FiveChairs.Screens;

/// <summary>The credits as they rise. They can be read between the table and the sky's edge, and fade at both.</summary>
public sealed class CreditRollContainer : Component
{
    private const float TitleHeight = 12;
    private const float SeparatorHeight = 12;
    private const float NameHeight = 16;
    private const float SectionGap = 32;
    private const float ThanksGap = 250;
    private const float ThanksTitleGap = 20;
    private const float Width = 330;

    // Where the last line comes to rest, and where the others can be read.
    private const float RestHeight = 78;
    private const float LowestShown = 10;
    private const float FadeHeight = 16;

    private readonly List<Widget> _stuff = [];
    private readonly SceneObject _roll = new("Roll");
    /// <summary>
    /// How far below the roll's origin the next line goes; it grows downwards while lines are
    /// placed at its negative.
    /// </summary>
    private float _yPos;

    private static float Top => Devices.Current.Window.CanvasSize.Y / 2;

    public override void Wake() => Object.Add(_roll);

    public void AddStuff(CreditRollData data)
    {
        AddTitle(data.Title);
        // A section without names gets no separator, just its title and the gap. With three names
        // a section takes 12 + 12 + 48 + 32 = 104.
        if (data.Names.Count > 0)
        {
            _yPos += TitleHeight;
            Make(new Sprite(Sprite.Plain, new(60, 1.4f)) { Name = "Separator", Colour = Colour.Hex("F2BB3F") });
            _yPos += SeparatorHeight;
            foreach (var name in data.Names)
            {
                AddName(name);
                _yPos += NameHeight;
            }
        }

        _yPos += SectionGap;
    }

    /// <summary>
    /// Leaves _yPos on its last line, with no gap after it; RollCredits relies on that to bring
    /// this line to rest at RestHeight.
    /// </summary>
    public void AddThanksForPlayingLabel()
    {
        _yPos += ThanksGap;
        AddTitle(Texts.Current.Get("Credits_Thanks_Title"));
        _yPos += ThanksTitleGap;
        AddName(Texts.Current.Get("Credits_Thanks_Text"));
    }

    /// <summary>Rises until the last line has its place.</summary>
    public IEnumerator<Wait> RollCredits(float time)
    {
        if (_stuff.Count == 0)
            yield break;
        // The first line starts behind the table.
        _roll.Position = new(0, LowestShown - FadeHeight);
        // The last line lies at -_yPos on the roll, so it ends at RestHeight + _yPos - _yPos = 78.
        yield return _roll.MoveTo(new(0, RestHeight + _yPos), time, Ease.Linear);
    }

    public void Clear()
    {
        // A tween still running would go on moving the roll after its position is reset.
        _roll.StopTweens();
        _roll.DestroyAllChildren();
        _stuff.Clear();
        (_roll.Position, _yPos) = (default, 0);
    }

    public override void EachFrame()
    {
        foreach (var thing in _stuff)
        {
            var height = _roll.Position.Y + thing.Position.Y;
            // The nearer edge counts: a line at height 18 is 8 above the lowest, so its alpha is 8
            // / 16 = 0.5. From 26 up it is full, until it comes within 16 of the top.
            thing.Alpha = Math.Clamp(Math.Min(height - LowestShown, Top - height) / FadeHeight, 0, 1);
        }
    }

    private void AddTitle(string text) => Make(new Line { Text = text, FontSize = 13, Colour = Skin.Gold, Outline = Skin.Outline, Size = new(Width, 18) });

    private void AddName(string text) => Make(new Line { Text = text, FontSize = 11, Size = new(Width, 16) }.OnPicture());

    /// <summary>
    /// Starts transparent, so a new line can't show up outside the readable range before EachFrame
    /// has set its alpha.
    /// </summary>
    private void Make(Widget thing)
    {
        (thing.Position, thing.Alpha) = (new(0, -_yPos), 0);
        _roll.Add(thing.Object);
        _stuff.Add(thing);
    }
}
