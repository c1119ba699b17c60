/*
 * Builds its four rows once, in the constructor, and from then on only refills, shows or hides
 * them. SetItems writes the entries into the rows, while clicks come back through
 * UpdateSelectedIndex and DoubleClicked, which pass the row's index on to the events. The
 * selection is held here as an index; the rows only show it.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A titled list of up to four entries, one of which can be selected.</summary>
public sealed class ListBox : Component
{
    private const int ItemCount = 4;
    private const float ItemHeight = 20;

    private readonly List<(ListRow Row, SpriteAnimation Animation, Bar Progress)> _buttons = [];
    private readonly Label _title;

    public ListBox(float width)
    {
        _title = Add(new Label { Name = "Title", FontSize = Skin.HeadingText, Colour = Skin.Ink, Position = new(0, ItemHeight) });
        for (var i = 0; i < ItemCount; i++)
        {
            // Rows go down from y = 0 in steps of 20, so to 0, -20, -40 and -60, with the title
            // one step above. They stay hidden until SetItems has an entry for them.
            var row = Add(new ListRow(width, Sprite.Empty, ItemHeight) { Name = $"Row {i + 1}", Position = new(0, i * -ItemHeight), Active = false });
            var animation = row.Icon!.Object.Attach(new SpriteAnimation { RealTime = true }); // rows made with a picture have an icon
            animation.Pause();
            var progress = row.Add(new Bar(width / 4, Bar.Experience, 3) { Position = new Vector2((width * 3 / 8) - 6, -7) });
            row.Button.SetClickDelegate(nameof(UpdateSelectedIndex), this, i);
            row.Button.SetDoubleClickDelegate(nameof(DoubleClicked), this, i);
            _buttons.Add((row, animation, progress));
        }
    }

    /// <summary>-1 while nothing is.</summary>
    public int SelectedIndex { get; private set; } = -1;

    /// <summary>Also when the selected one is clicked again.</summary>
    public event Action<int>? ItemSelectionChangedEvent;

    public event Action<int>? ItemDoubleClickedEvent;

    public void Initialize(string titleText) => _title.Text = titleText;

    /// <summary>The selection stays as it is.</summary>
    public void SetItems(IReadOnlyList<IListBoxItem> items)
    {
        for (var i = 0; i < ItemCount; i++)
        {
            var (row, animation, progress) = _buttons[i];
            // Entries past the fourth are not shown. With two entries, rows 0 and 1 are filled,
            // while 2 and 3 are hidden and keep their old contents.
            row.Active = i < items.Count;
            if (i >= items.Count)
                continue;
            var item = items[i];
            row.Icon?.Picture = item.SpriteName;
            animation.NamePrefix = item.SpriteAnimPrefix;
            row.Caption.Text = item.Text;
            row.Detail.Text = item.Progress;
            progress.Value = item.ProgressFloat;
        }
    }

    /// <summary>
    /// The index isn't checked: one that matches no row, such as -1, takes the highlight from all
    /// rows and pauses their animations.
    /// </summary>
    public void UpdateSelectedIndex(int index)
    {
        if (index != SelectedIndex)
        {
            SelectedIndex = index;
            for (var i = 0; i < ItemCount; i++)
            {
                _buttons[i].Row.IsSelected = i == index;
                if (i == index)
                    _buttons[i].Animation.Resume();
                else
                    _buttons[i].Animation.Pause();
            }
        }
        // Raised last, so that handlers already read the new SelectedIndex.
        ItemSelectionChangedEvent?.Invoke(index);
    }

    public void DoubleClicked(int index) => ItemDoubleClickedEvent?.Invoke(index);
}
