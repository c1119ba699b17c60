using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Tells the chapter, how many pages of the rule book are home, and where the story goes on.</summary>
public sealed class ProgressStrip : Component
{
    private const float LineDistance = 13;

    private static readonly Vector2 Size = new(330, 34);

    private readonly Sprite _plate = Skin.Frame(Skin.DarkPanel, Size.X, Size.Y);
    private readonly Label _chapter = Skin.Literal("", Skin.BodyText).OnPicture();
    private readonly Label _next = Skin.Literal("", Skin.BodyText).OnPicture();

    public ProgressStrip()
    {
        Name = "Progress";
        Object.Attach(_plate);
        foreach (var (label, y) in new[] { (_chapter, LineDistance / 2), (_next, -LineDistance / 2) })
        {
            (label.Position, label.Size, label.Fit, label.MaxLines, label.Depth) = (new(0, y), new(Size.X - 20, LineDistance), TextFit.Shrink, 1, 1);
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
        // The quest that runs needs no second title.
        _next.Active = progress.Next != QuestBook.Current.CurrentQuest;
        _plate.Size = _next.Active ? Size : Size - new Vector2(0, LineDistance);
        _chapter.Position = new(0, _next.Active ? LineDistance / 2 : 0);
        _chapter.Text = Texts.Current.Get("Story_Chapter", Texts.DefaultSheet, progress.Chapter, progress.Pages, progress.AllPages);
        _next.Text = Texts.Current.Get("Story_Next", Texts.DefaultSheet, progress.Next.QuestName, Texts.Current.Get(progress.Place, "Places"));
    }
}
