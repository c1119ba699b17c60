using System.Numerics;

namespace FiveChairs.Screens;

// An issue lies open over the rack. Whoever gets to its end has learnt something.
public sealed partial class MagazineScreen
{
    private const float EndSeconds = 1;

    // The press that was to turn the page must not close what has just come up there: the way out comes after it.
    private const float GiftSeconds = 0.7f;
    private const float OpenSeconds = 0.3f;

    private readonly SceneObject _reader = new("Reader", new Panel { Depth = ScreenList.StatusBarDepth + 2 }) { Active = false };
    private readonly SceneObject _pages = new("Pages");
    private Book? _book;
    private MagazineSpread? _spread;
    private MagazineIssue? _issue;
    private Routine? _reading;
    private int _page;

    private bool IsLastPage => _issue?.Pages(_page + 1).Count == 0;

    /// <summary>Past the last page one is back at the rack.</summary>
    public void NextPage()
    {
        if (IsLastPage)
            PutBack();
        else
            Turn(1);
    }

    public void PreviousPage()
    {
        if (_page > 1)
            Turn(-1);
    }

    // A page has a sound of its own, and the bar lies below.
    protected override bool PerformKey(string evt) =>
        _issue is null ? base.PerformKey(evt) : _book?.Press(evt) != true && evt != InputEvents.Menu && base.PerformKey(evt);

    // None until the last page has its way out: whoever presses on must not turn back.
    private IReadOnlyList<SimpleButton> PageButtons() =>
        _book is not { Next.Active: true } ? [] : [.. new[] { _book.Next, _book.Previous }.Where(static arrow => arrow.Active)];

    private void BuildReader()
    {
        Object.Add(_reader);
        _reader.Add(new Shade());
        _book = _reader.Add(new Book(this, nameof(PreviousPage), nameof(NextPage), isMagazine: true));
        _book.Object.Add(_pages);
    }

    private void Open(MagazineIssue issue)
    {
        (_issue, _page) = (issue, 1);
        MediaLibrary.PlayAudio("page");
        (_rack.Active, _reader.Active) = (false, true);
        _reader.StopTweens();
        _reader.Scale = new(0.4f);
        _reader.ScaleTo(Vector2.One, OpenSeconds, Ease.BackOut, realTime: true);
        ShowPages();
    }

    private void PutBack()
    {
        if (_issue is not { Number: var number })
            return;
        _reading?.Stop();
        _issue = null;
        (_rack.Active, _reader.Active) = (true, false);
        ShowRack(number);
    }

    private void Turn(int way)
    {
        _page += way;
        _book?.Turn(way);
        ShowPages();
    }

    private void ShowPages()
    {
        _reading?.Stop();
        _pages.DestroyAllChildren();
        if (_issue is null)
            return;
        _spread = _pages.Add(new MagazineSpread(_issue, _page));
        _book?.Previous.Active = _page > 1;
        _book?.Next.Active = !IsLastPage;
        _book?.ShowEnd(IsLastPage);
        if (IsLastPage)
            _reading = Run(ReadToEnd());
        else
            _spread.ShowMore();
        ControllerSelector.Instance.Reset();
    }

    private IEnumerator<Wait> ReadToEnd()
    {
        _spread?.ShowMore();
        yield return Wait.RealSeconds(EndSeconds);
        Finish();
        yield return Wait.RealSeconds(GiftSeconds);
        _book?.Next.Active = true;
        ControllerSelector.Instance.ShowAnew();
    }

    private void Finish()
    {
        if (_issue is null)
            return;
        var wasRead = _issue.IsRead;
        _spread?.ShowGift(wasRead, _issue.Finish());
        StatusBar.Instance?.UpdateButtons();
    }

    private static void ShowIssue(int number, int page) => Show(() =>
    {
        var rack = ScreenHelper.Instance.GetScreen<MagazineScreen>();
        rack?.Highlight(number - 1);
        rack?.Read();
        for (var i = 1; i < page; i++)
            rack?.NextPage();
    });

    [Setup("magazine-article")]
    private static void ShowArticle() => ShowIssue(3, 1);

    [Setup("magazine-end")]
    private static void ShowEnd() => ShowIssue(2, 2);
}
