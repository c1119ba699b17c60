/*
 * Keeps a window's cross reachable when a lowered status bar would cover it. Each activation under
 * such a bar takes back the last shift, waits for the window to settle, then measures the overlap
 * again.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The red cross at a window's corner.</summary>
public sealed class CloseButton : SimpleButton
{
    private const float SettleSeconds = 0.2f; // its window comes up first
    private const float SlideSeconds = 0.1f;
    private const float Gap = 4;

    private float _slid;

    public CloseButton(Component target, string methodName)
        : base("", target, methodName)
    {
        Name = "Close button";
        Look = ButtonLook.Red;
        Size = Skin.SquareButton;
        Add(new Sprite(Skin.Cross, new(12, 12)) { Name = "Cross", Position = new(0, 1.5f), Brightness = 1 });
        KeyTag.AddForPad(this, InputEvents.Close);
    }

    public override void Activated()
    {
        base.Activated();
        // A cross that was shifted earlier must be put back even if the bar has gone up since.
        if (StatusBar.CurrentRelativeYOffset > 0 || _slid > 0)
            Run(LeaveBar());
    }

    // The way out must not lie under a lowered bar.
    private IEnumerator<Wait> LeaveBar()
    {
        Object.StopTweens();
        Position += new Vector2(0, _slid);
        _slid = 0;
        yield return Wait.RealSeconds(SettleSeconds);
        if (Collider is not { } box || StatusBar.Instance is not { } bar || Object.FindAbove<Panel>()?.Depth > ScreenList.StatusBarDepth)
            yield break;
        _slid = bar.HiddenPart(box.SceneBounds);
        if (_slid <= 0)
            yield break;
        // With 10 units hidden it moves down 14, and the field keeps the 14 for the next
        // activation to add back.
        _slid += Gap;
        Object.MoveBy(new(0, -_slid), SlideSeconds, realTime: true);
    }
}
