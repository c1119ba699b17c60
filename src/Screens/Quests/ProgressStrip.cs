using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Tells the chapter, how many pages of the rule book are home, and where the story goes on.</summary>
public sealed class ProgressStrip : Component
{
    private static readonly Vector2 Size = new(330, 34);

    private readonly Label _chapter = Skin.Literal("", Skin.BodyText).OnPicture();
    private readonly Label _next = Skin.Literal("", Skin.BodyText).OnPicture();

    public ProgressStrip()
    {
        Name = "Progress";
        Object.Attach(Skin.Frame(Skin.DarkPanel, Size.X, Size.Y));
        foreach (var (label, y) in new[] { (_chapter, 6.5f), (_next, -6.5f) })
        {
            (label.Position, label.Size, label.Fit, label.MaxLines, label.Depth) = (new(0, y), new(Size.X - 20, 13), TextFit.Shrink, 1, 1);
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
        _next.Text = Texts.Current.Get("Story_Next", Texts.DefaultSheet, progress.Next.QuestName, Texts.Current.Get(progress.Place, "Places"));
    }
}
