/*
 * Draws one issue as it lies on the rack, with a tag below it. The constructor builds it all from
 * the issue: pictures and words hang on the paper, so they tilt and rise with it, while the tag
 * hangs on the component and stays put. IsOut decides between the real cover and a blank one that
 * tells when the issue comes. Afterwards only IsChosen changes the look.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The front page of an issue, and the tag on the rack that says what it teaches.</summary>
public sealed class MagazineCover : Component
{
    /// <summary>
    /// The paper reaches down to -76 and the tag is 24 high, so its top at -89 + 12 = -77 lies just
    /// below the paper.
    /// </summary>
    private const float TagHeight = -89;
    private const float FigureSide = 56;
    private const float GiftSide = 17;
    private const float ChosenHigher = 7;
    private const float RiseSeconds = 0.12f;

    private static readonly Vector2 Size = new(114, 152);
    private static readonly Vector2 TagSize = new(108, 24);

    private readonly Sprite _tag = Skin.Frame("ui-tag", TagSize.X, TagSize.Y);
    private readonly Sprite _paper;

    /// <param name="tilt">In degrees: nobody puts them back straight.</param>
    public MagazineCover(MagazineIssue issue, float tilt)
    {
        Issue = issue;
        Name = issue.Id;
        Object.Attach(new HitBox(Size));
        Button = Object.Attach(new SimpleButton { KeepsColours = true });
        _paper = Add(new Sprite(issue.IsOut ? $"magazine-{issue.Number}" : "magazine-soon", Size) { Name = "Paper", Depth = 1 });
        _paper.Object.Rotation = tilt;
        // The first line is set small and the last one large. Split gives at least one part, so
        // both can be read; a name of a single line would appear in both places.
        var name = Markup.BreakLines(Texts.Current.Get("Magazine_Cover")).Split('\n');
        AddText(name[0], 8.5f, 66, 96);
        AddText(name[^1], 14, 54.5f, 53).Colour = Skin.Gold;
        AddText(Texts.Current.Get("Magazine_Number", Texts.DefaultSheet, issue.Number), 7.5f, 51, 23, x: 38.5f);
        if (issue.IsOut)
        {
            var figure = _paper.Add(new Sprite(issue.Picture) { Position = new(-1, 14), Depth = 3 });
            figure.FitInto(new(FigureSide));
            AddText(issue.Title, 10.5f, -31, 100, lines: 2);
            AddText(issue.Subtitle, 8, -55, 100, lines: 2);
        }
        else
        {
            AddText("?", 44, 14, 60);
            AddText(issue.When, 9, -38, 96, lines: 4);
        }

        // Only an issue that is out can be read or new, so the blank cover gets no mark.
        if (issue.IsOut)
            _paper.Add(new Sprite(issue.IsRead ? "icon_symbol_tick" : "mark-new", new Vector2(21)) { Name = "Mark", Position = new(51, 74), Depth = 5 });
        AddTag();
    }

    public MagazineIssue Issue { get; }

    public SimpleButton Button { get; }

    public bool IsChosen
    {
        set
        {
            _tag.Picture = value ? "ui-tag-gold" : "ui-tag";
            // A rise still under way would pull against the new one. Both goals are fixed heights,
            // 7 or 0, so a move broken off halfway still ends at the right place.
            _paper.Object.StopTweens();
            _paper.Object.MoveTo(new(0, value ? ChosenHigher : 0), RiseSeconds, realTime: true);
        }
    }

    /// <summary>What reading an issue brings: a thing, a piece of furniture, or a head with the clothes of a class.</summary>
    public static Component GiftOf(MagazineIssue issue, float side) => MallRow.Portrait(
        new(issue.Id, "", "")
        {
            Picture = issue.Recipe switch
            {
                { ResultingGoodie: { } piece } => piece.SpriteName,
                { Results: [var thing, ..] } => thing.SpriteName,
                _ => "",
            },
            Head = issue.Article is { } article ? MallArticlesTab.HeadOf(article) : null,
        },
        side);

    /// <summary>
    /// The box grows with the type: two lines of size 10.5 get 10.5 * 1.25 * 2 + 2 = 28.25. Depth 4
    /// puts words over the figure at 3 and under the mark at 5.
    /// </summary>
    private Label AddText(string text, float size, float y, float width, int lines = 1, float x = -1) =>
        _paper.Add(new Line
        {
            Text = text, FontSize = size, MaxLines = lines, Position = new(x, y), Size = new(width, (size * 1.25f * lines) + 2), Depth = 4,
        }.OnPicture());

    /// <summary>
    /// The tag lies at depth 12 and its contents at 13, clear of the paper's parts, which go up to
    /// 5. For an issue that isn't out, both picture and words keep the gift secret.
    /// </summary>
    private void AddTag()
    {
        var tag = Add(_tag);
        (tag.Name, tag.Position, tag.Depth) = ("Tag", new(0, TagHeight), 12);
        var picture = tag.Add(Issue.IsOut ? GiftOf(Issue, GiftSide) : Unknown());
        picture.Position = new(-42, 1);
        // Raises the picture with what hangs below it, since a portrait can be made of several
        // parts that would otherwise lie behind the tag.
        WidgetTools.RaiseDepths(picture.Object, 13);
        var gift = Issue.IsOut ? Issue.GiftName : Texts.Current.Get("Magazine_Something");
        tag.Add(new Line { Text = gift, Pivot = new(0, 0.5f), Position = new(-31, 1), Size = new(80, 16), Depth = 13 });
    }

    private static Sprite Unknown()
    {
        var picture = new Sprite("crafting_unknownresult");
        // The same side as a real gift, so the words beside it start at the same place for either.
        picture.FitInto(new(GiftSide));
        return picture;
    }
}
