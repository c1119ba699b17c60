using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// A box beside the icons that explains a running timed buff and counts its time down; a press or a key closes it, and so does
/// another screen.
/// </summary>
public sealed class TimedBuffDescription : Component
{
    private const float Width = 150;
    private const float Height = 74;
    private const float RefreshSeconds = 5;
    private const float FromSide = 30;
    private const float FromTop = 28;

    // The press that opened it may still be going on.
    private const float SecondsOfPress = 0.3f;

    private readonly Label _name = new Line { FontSize = Skin.HeadingText, Position = new(0, 24), Size = new(Width - 20, 14) }.OnPicture();
    private readonly Label _text = new Line { FontSize = Skin.SmallText, MaxLines = 0, Size = new(Width - 20, 30) }.OnPicture();
    private readonly Label _timeLeft = new Line { FontSize = Skin.SmallText, Position = new(0, -25), Size = new(Width - 20, 12) }.OnPicture();
    private double _opened;
    private PanelStates _seenOn;
    private TimedGlobalBuff? _shown;

    public TimedBuffDescription()
    {
        Object.Attach(Skin.Frame(Skin.Tooltip, Width, Height));
        Object.Attach(new HitBox()).Clicked += () => Active = false;
        Add(_name);
        Add(_text);
        Add(_timeLeft);
    }

    public override void EachFrame()
    {
        var (pointer, keys) = (Devices.Current.Pointer, Devices.Current.Keys);
        // A press on an icon is that one's matter.
        if (ScreenHelper.Instance.CurrentPanelState != _seenOn
            || (Clock.Current.Real > _opened && pointer.Buttons.IsPressed(PointerButton.Left) && pointer.Hovered?.Object.FindAbove<TimedBuffIcon>() is null))
            Active = false;
        else if (keys.WentDown.Count > 0)
            Scene.Current.AtEndOfFrame(() => Active = false); // until then Escape has something to close
    }

    /// <summary>The same one a second time puts it away.</summary>
    public void Toggle(TimedGlobalBuff buff)
    {
        if (Active && _shown == buff)
        {
            Active = false;
            return;
        }

        _shown = buff;
        _name.Text = buff.GetName;
        _text.Text = buff.GetDescription;
        Position = new Vector2(FromSide + (Width / 2), -FromTop - (Height / 2)) + (Devices.Current.Window.CanvasSize * new Vector2(-0.5f, 0.5f));
        (_opened, _seenOn) = (Clock.Current.Real + SecondsOfPress, ScreenHelper.Instance.CurrentPanelState);
        Active = true;
        Run(UpdateTimeLeft(buff));
    }

    private IEnumerator<Wait> UpdateTimeLeft(TimedGlobalBuff buff)
    {
        while (true)
        {
            var left = LockTimerUtility.TimeRemainingSmartString(buff.End - Clock.Current.UtcNow);
            _timeLeft.Text = Texts.Current.Get("Timed_Buff_Timeleft", Texts.DefaultSheet, left);
            yield return Wait.Seconds(RefreshSeconds);
        }
    }
}
