/*
 * Hands the chest's items to the base as entries of one each, and adds an info button to their row
 * if the options bring a callback for it. Row makes that button, and FocusButtons finds it again
 * by its name, so both must use the same one.
 */
namespace FiveChairs.Screens;

/// <summary>Asks before a chest is bought. Three things that it may hold can be looked at.</summary>
public sealed class PopupChestDetails : PopupWithItems
{
    private readonly ChestDetailsOptions _options;

    private PopupChestDetails(ChestDetailsOptions options)
        : base(options, [.. options.Items.Select(static item => (item, 1))], []) => _options = options;

    protected override float SlotSide => 38;

    public static PopupChestDetails Show(ChestDetailsOptions options) => Open(new PopupChestDetails(options), "Panel-ChestDetails");

    // The price lies where the chest's own was.
    protected override void Build()
    {
        base.Build();
        // Index 0 fails on an empty list, so the buttons have to exist by now.
        base.FocusButtons()[0].NeedsCalm = true;
    }

    /// <summary>
    /// Doesn't go through ButtonPressed, so the question stays open and unanswered.
    /// </summary>
    public void InfoClicked() => _options.InfoClicked?.Invoke();

    /// <summary>
    /// The info button comes after the others, so theirs keep the indices that FirstFocus counts
    /// on.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
        [.. base.FocusButtons(), .. Object.AllBelow<SimpleButton>().Where(static button => button.Name == "Button-Info")];

    protected override Sprite Row(int from, int count, float width)
    {
        var row = base.Row(from, count, width);
        if (_options.InfoClicked is null)
            return row;
        var info = row.Add(new SimpleButton("", this, nameof(InfoClicked)) { Name = "Button-Info", Look = ButtonLook.Brown, Size = Skin.SquareButton });
        // Flush with the row's right edge, as positions are centres: half the row less half the
        // button.
        info.Position = new((width - Skin.SquareButton.X) / 2, 0);
        info.Text = "?";
        return row;
    }

    [Setup("chest-question")]
    private static void ShowOne() => Show(new()
    {
        Title = Texts.Current.Get("Gacha_Chest_Title"),
        Message = Texts.Current.Get("Gacha_Chest_PopupText"),
        Items = [.. Drops.Current.RandomNormalChestItems().OfType<Item>()],
        InfoClicked = static () => { },
    });
}
