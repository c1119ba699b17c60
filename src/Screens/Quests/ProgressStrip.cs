/*
 * Writes up to three lines about the story on a plate and sizes the plate to fit. Renew does it
 * all in one pass: it sets the texts, finds one scale and width for them, stacks the lines that
 * are not empty and draws the plate around them. Nothing here calls it, and it reads Position, so
 * the strip must be placed first.
 */
namespace FiveChairs.Screens;

/// <summary>Tells the chapter, how many pages of the rule book are home, what happened last, and where the story goes on.</summary>
public sealed class ProgressStrip : Component
{
    private const float LeastWidth = 400;
    private const float Padding = 10;
    private const float LineHeight = 12;
    private const float Margin = 4;
    private const float Top = 17;
    private const float MostScale = 1.25f;

    private readonly Sprite _plate = Skin.Frame(Skin.DarkPanel, LeastWidth, 0);
    private readonly Label _chapter = new Line { Depth = 1 }.OnPicture();
    private readonly Label _lastTime = new Line { Depth = 1 }.OnPicture();
    private readonly Label _next = new Line { Depth = 1 }.OnPicture();
    private readonly Label[] _lines;

    public ProgressStrip()
    {
        Name = "Progress";
        Add(_plate);
        _lines = [_chapter, _lastTime, _next];
        foreach (var line in _lines)
            Add(line);
    }

    /// <summary>Hides where the story has nothing to tell.</summary>
    public void Renew()
    {
        var (texts, progress) = (Texts.Current, StoryProgress.Now);
        var isAdventure = StoryProgress.Adventure != CampaignPart.Main;
        Active = isAdventure || progress is not null;
        if (!Active)
            return;
        _chapter.Text = isAdventure || progress is null
            ? Helper.Labelled(texts.Get("Quest_Adventure"), texts.Get($"{StoryProgress.Adventure}_Title", "MagazineContent"))
            : texts.Get("Story_Chapter", Texts.DefaultSheet, progress.Chapter, progress.Pages, progress.AllPages);
        _lastTime.Text = StoryProgress.LastTime is { Length: > 0 } before ? texts.Get("Story_LastTime", Texts.DefaultSheet, before) : "";
        // The quest that runs needs no second title.
        _next.Text = StoryProgress.Ahead is not { } next || next.Name == QuestBook.Current.CurrentQuest?.Name ? ""
            : texts.Get("Story_Next", Texts.DefaultSheet, next.QuestName, texts.Get(next.OriginPlaceName, "Places"));
        // As wide as its longest line, and in larger letters where a high window leaves room below.
        var window = Devices.Current.Window.CanvasSize;
        // What is off the middle is lost on both sides, so the strip stays inside the nearer edge:
        // 800 wide with Position.X 100 leaves 800 - 2 * 104 = 592.
        var room = window.X - (2 * (MathF.Abs(Position.X) + Margin));
        // Brought back to the plain letter size, as the labels may still carry the scale of the
        // last Renew.
        var longest = _lines.Max(static label => label.Measure(label.PlainText) / label.FontSize * Skin.BodyText) + (2 * Padding);
        // With a window ratio of 1.4, room 592 and a longest line of 500, the scale is 1.184 and
        // the width 592.
        var scale = Math.Clamp(Math.Min(window.Y / Units.Height, room / longest), 1, MostScale);
        // Clamp throws if its upper bound is below its lower one, hence the inner Max when the
        // room is under 400.
        var width = Math.Clamp(longest * scale, LeastWidth, Math.Max(LeastWidth, room));
        var lineHeight = LineHeight * scale;
        var y = Top - Margin;
        foreach (var label in _lines)
        {
            label.Active = label.Text.Length > 0;
            if (!label.Active)
                continue;
            (label.FontSize, label.Position, label.Size) = (Skin.BodyText * scale, new(0, y - (lineHeight / 2)), new(width - (2 * Padding), lineHeight));
            y -= lineHeight;
        }

        // Two lines at scale 1 take y from 13 to -11, so the height is 17 + 4 + 11 = 32, with a
        // margin of 4 above and below.
        var height = Top + Margin - y;
        (_plate.Size, _plate.Position) = (new(width, height), new(0, Top - (height / 2)));
    }
}
