using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// The key, or the pad's button, that does the same as the button on whose corner this lies. A bare number would seem to be an amount,
/// so it lies on a key.
/// </summary>
public sealed class KeyTag : Component
{
    private const float Height = 12;
    private const float Margin = 6;
    private const int UsualDepth = FocusFrame.Depth + 1; // it is read also where the focus is

    private static readonly Vector2 Beyond = new(2, 3);

    private readonly Sprite _cap = Skin.Frame("keycap-small", Height, Height);
    private readonly Label _name = new() { Name = "Key", IsStandIn = true, Colour = Skin.Ink };
    private readonly bool _isForPadOnly;
    private string _event = "";
    private Vector2? _corner;
    private bool _isOfPad;

    /// <param name="depth">Of the key; its name lies above it.</param>
    public KeyTag(int depth = UsualDepth, bool isForPadOnly = false)
    {
        (_cap.Depth, _name.Depth, _isForPadOnly) = (depth, depth + 1, isForPadOnly);
        Add(_cap);
        Add(_name);
        Refresh();
    }

    public float Alpha { set => _cap.Alpha = _name.Alpha = value; }

    /// <summary>Only whoever holds a pad sees it: those who play with keys find their way without.</summary>
    /// <param name="corner">As for <see cref="Show"/>.</param>
    public static void AddForPad(SimpleButton button, string evt, Vector2? corner = null) => button.Add(new KeyTag(isForPadOnly: true)).Show(evt, corner);

    // Another screen may have changed the keys.
    public override void Activated() => Refresh();

    public override void EachFrame()
    {
        if (_isOfPad != InputManager.UsesPad)
            Refresh();
        else if (_isOfPad && _corner is null)
            Place(); // the button may have another size by now
    }

    /// <param name="evt">Empty while there is nothing to press.</param>
    /// <param name="corner">Where its own lower right one shall be, if not at that of the button.</param>
    public void Show(string evt, Vector2? corner = null)
    {
        (_event, _corner) = (evt, corner);
        Refresh();
    }

    private void Refresh()
    {
        _isOfPad = InputManager.UsesPad;
        _name.Text = _event.Length == 0 ? ""
            : _isOfPad ? InputManager.PadSign(_event)
            : _isForPadOnly || SaveManager.Shared is { ShowHotkeys: false } ? ""
            : KeyName.Of(InputManager.Instance.GetKey(_event).Key);
        _name.Active = _name.Text.Length > 0;
        _cap.Active = _name.Active && !_isOfPad; // a pad's sign has a face of its own
        if (!_name.Active)
            return;
        (_name.FontSize, _name.Position) = (_isOfPad ? Skin.TitleText : Skin.SmallText, new(0, _isOfPad ? 0 : 1.2f));
        _cap.Size = new(_isOfPad ? _name.PrintedSize.X : Math.Max(Height - 1, _name.PrintedSize.X + Margin), Height);
        Place();
    }

    private void Place()
    {
        var half = _cap.Size / 2;
        if (_corner is { } corner)
        {
            Position = corner + new Vector2(-half.X, half.Y);
            return;
        }

        // What leads to the left has its sign there.
        var end = ((Object.Parent?.Find<SimpleButton>()?.Size ?? default) / 2) + Beyond - half;
        Position = new(_event == InputEvents.TabLeft ? -end.X : end.X, -end.Y);
    }

    /// <summary>Any other set-up as whoever holds a pad sees it: <c>--scene pad:settings --seconds 3</c>.</summary>
    [Setup("pad:")]
    private static void ShowWithPad(string scene)
    {
        Setups.Open(scene);
        GameManager.Instance.Run(TakeUp());

        static IEnumerator<Wait> TakeUp()
        {
            yield return Wait.RealSeconds(2); // until all of it stands there
            yield return Wait.Until(static () => InputManager.InputEnabled);
            Devices.Current.PushPad(0, PadControl.LeftTrigger, true); // does nothing
        }
    }
}
