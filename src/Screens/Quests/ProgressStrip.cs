namespace FiveChairs.Screens;

/// <summary>Tells the chapter, how many pages of the rule book are home, what happened last, and where the story goes on.</summary>
public sealed class ProgressStrip : Component
{
    private const float Width = 400;
    private const float LineHeight = 12;
    private const float Margin = 4;
    private const float Top = 17;

    private readonly Sprite _plate = Skin.Frame(Skin.DarkPanel, Width, 0);
    private readonly Label _chapter = Skin.Literal("", Skin.BodyText).OnPicture();
    private readonly Label _lastTime = Skin.Literal("", Skin.BodyText).OnPicture();
    private readonly Label _next = Skin.Literal("", Skin.BodyText).OnPicture();

    public ProgressStrip()
    {
        Name = "Progress";
        Add(_plate);
        foreach (var label in new[] { _chapter, _lastTime, _next })
        {
            (label.Size, label.Fit, label.MaxLines, label.Depth) = (new(Width - 20, LineHeight), TextFit.Shrink, 1, 1);
            Add(label);
        }
    }

    /// <summary>Hides where the story has nothing to tell.</summary>
    public void Renew()
    {
        var progress = StoryProgress.Now;
        Active = progress is not null;
        if (progress is null)
            return;
        _chapter.Text = Texts.Current.Get("Story_Chapter", Texts.DefaultSheet, progress.Chapter, progress.Pages, progress.AllPages);
        _lastTime.Text = StoryProgress.LastTime is { Length: > 0 } before ? Texts.Current.Get("Story_LastTime", Texts.DefaultSheet, before) : "";
        // The quest that runs needs no second title.
        _next.Text = progress.Next.Name == QuestBook.Current.CurrentQuest?.Name ? ""
            : Texts.Current.Get("Story_Next", Texts.DefaultSheet, progress.Next.QuestName, Texts.Current.Get(progress.Place, "Places"));
        var y = Top - Margin;
        foreach (var label in new[] { _chapter, _lastTime, _next })
        {
            label.Active = label.Text.Length > 0;
            if (!label.Active)
                continue;
            label.Position = new(0, y - (LineHeight / 2));
            y -= LineHeight;
        }

        var height = Top + Margin - y;
        (_plate.Size, _plate.Position) = (new(Width, height), new(0, Top - (height / 2)));
    }
}
