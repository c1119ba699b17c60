/*
 * Asks with up to three numbered buttons and, unless the options are for sharing, a row of five
 * stars. Build ties the buttons to ButtonThreePressed and the stars to StarPressed, which keeps
 * the rating in _starAmount. ButtonThreePressed notes the rating if button 1 was pressed, then
 * hands the number and the rating to AnsweredThree.
 */
using System.Globalization;

namespace FiveChairs.Screens;

/// <summary>Asks for one thing, another or neither: for stars, or to share the game, now, never or later.</summary>
public sealed class PopupThreewayQuestion : Popup
{
    private const float Width = 340;
    private const int Stars = 5;
    private const int GoodStars = 4;
    private const float StarWidth = 26;

    private readonly QuestionThreewayOptions _options;
    private readonly List<Sprite> _stars = [];
    /// <summary>
    /// Stays 0 until a star is pressed, then holds 1 to 5.
    /// </summary>
    private int _starAmount;

    /// <summary>Whoever only reads on is asked another time.</summary>
    protected override int FirstFocus => HasStars ? base.FocusButtons().Count - 1 : base.FirstFocus;

    private bool HasStars => !_options.Share;

    private PopupThreewayQuestion(QuestionThreewayOptions options)
        : base(options) => _options = options;

    public static PopupThreewayQuestion Show(QuestionThreewayOptions options) =>
        Open(new PopupThreewayQuestion(options), options.Share ? "Panel-ThreewayShare" : "Panel-ThreewayQuestion");

    public void StarPressed(int value)
    {
        // Repaints the whole row, so a lower rating after a higher one empties the rest: 3 fills
        // indexes 0 to 2 and empties 3 and 4.
        for (var i = 0; i < _stars.Count; i++)
            _stars[i].Picture = i < value ? "rating_star" : "rating_star_empty";
        _starAmount = value;
    }

    /// <param name="button">1 is OK, 2 the middle one, 3 the last.</param>
    public void ButtonThreePressed(int button)
    {
        if (button == 1 && HasStars)
            NoteRating();
        // False goes to the base for each of the three buttons; only the number given to
        // AnsweredThree tells them apart.
        ButtonPressed(false);
        _options.AnsweredThree?.Invoke(button, _starAmount);
    }

    protected override void Build()
    {
        if (HasStars)
            AddMiddle(); // the stars stand over the button that gives them
        if (_options.OkButton)
            Add(1, ButtonLook.Green, _options.OkButtonText, "Question_Yes");
        // So a share question adds its buttons as 1, 2, 3, one with stars as 2, 1, 3.
        if (!HasStars)
            AddMiddle();
        Add(3, ButtonLook.Brown, "", "VersionNotification_Cancel");
        List<Widget> rows = [Paragraph(_options.Message, Width - 44)];
        var row = new Sprite("", new(StarWidth * Stars, StarWidth)) { Name = "Stars" };
        if (HasStars)
            rows.Add(row);
        LayOut(_options.Title, Width, rows);
        // The star at index 0 reports 1, so that 0 can mean that none was pressed.
        for (var i = 0; i < Stars && HasStars; i++)
        {
            var star = row.Add(new Sprite("rating_star_empty", new(StarWidth - 4)));
            _stars.Add(star);
            star.Object.Attach(new HitBox());
            star.Object.Attach(new SimpleButton()).SetClickDelegate(nameof(StarPressed), this, i + 1);
        }

        row.Object.Attach(new CenteringLayoutGroup(StarWidth)).UpdateLayout();

        void AddMiddle() => Add(2, ButtonLook.Blue, _options.MidButtonText, "Question_No");

        void Add(int number, string look, string caption, string usualKey) => AddButton(
            new SimpleButton("", this, nameof(ButtonThreePressed), number) { Name = $"Button-{number}", Look = look },
            caption.Length > 0 ? caption : Texts.Current.Get(usualKey));
    }

    /// <summary>
    /// The stars come after the ordinary buttons. FirstFocus relies on this: the count of the
    /// base's buttons less one is the index of the last button, not of a star.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
        [.. base.FocusButtons(), .. _stars.Select(static s => s.Get<SimpleButton>())];

    private void NoteRating()
    {
        // Without a shared save manager there is nowhere to note the rating, and the answer still
        // goes out.
        if (SaveManager.Shared is not { Limits: var limits })
            return;
        if (_starAmount >= GoodStars)
            limits.Add("initial_share_" + Clock.Current.Now.ToString(CultureInfo.InvariantCulture));
        // 4 and 5 count as high, anything less as low, also the 0 of an OK without a star.
        limits.AddOnce(_starAmount >= GoodStars ? "rewiew_high" : "rewiew_low");
    }

    [Setup("rating")]
    private static void ShowRating() => Rating.RateMe(1);
}
