using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A box that explains a running timed buff and counts its time down; a press closes it.</summary>
public sealed class TimedBuffDescription : Component
{
    private const float Width = 190;
    private const float Height = 84;
    private const float RefreshSeconds = 5;

    private readonly Label _name = Skin.Literal("", Skin.HeadingText).OnPicture();
    private readonly Label _text = Skin.Literal("", Skin.SmallText).OnPicture();
    private readonly Label _timeLeft = Skin.Literal("", Skin.SmallText).OnPicture();

    public TimedBuffDescription()
    {
        Object.Attach(Skin.Frame(Skin.Tooltip, Width, Height));
        Object.Attach(new HitBox()).Clicked += () => Active = false;
        (_text.Fit, _text.Size) = (TextFit.Shrink, new Vector2(Width - 20, 34));
        Add(_name).Position = new(0, 28);
        Add(_text);
        Add(_timeLeft).Position = new(0, -28);
    }

    public void Show(TimedGlobalBuff buff)
    {
        _name.Text = buff.GetName;
        _text.Text = buff.GetDescription;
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
