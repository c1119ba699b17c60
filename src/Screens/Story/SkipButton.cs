using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Stands at the upper right corner for as long as a scene plays that can be skipped; on the left in fights, which have their signs there.</summary>
public sealed class SkipButton : Component
{
    public const string ObjectName = "Panel-Skip";

    private const float DoubleClickSeconds = 0.5f;

    // From the upper right corner of the window to its middle.
    private static readonly Vector2 Corner = new(41, 38.5f);
    private static readonly Vector2 ButtonSize = new(66, 21);
    private static readonly Vector2 SizeInFight = new(88, 21);

    private readonly SimpleButton _button = new("Story_Skip_Button") { Look = ButtonLook.Brown, Size = ButtonSize };
    private double _freeSince;

    private static CutsceneManager? Story => CutsceneManager.Instance;

    public static void Show()
    {
        if (Scene.Current.Root.Child(ObjectName) is null && ScreenHelper.Current is not null)
            Scene.Current.Root.Add(new SceneObject(ObjectName, new Panel { Depth = ScreenList.LoadingDepth }, new SkipButton())); // also over the blackness
    }

    public override void Wake()
    {
        Add(_button).SetClickDelegate(nameof(Skip), this);
        EachFrame();
    }

    public override void EachFrame()
    {
        if (Story is not { CanSkip: true })
        {
            Destroy();
            return;
        }

        var skipsFight = Story.IsFight && MasterManager.Instance is { IsInBattleMode: true };
        _button.Text = Texts.Current.Get(skipsFight ? "Story_SkipFight_Button" : "Story_Skip_Button");
        var size = skipsFight ? SizeInFight : ButtonSize;
        if (_button.Size != size)
            _button.Size = size;
        var place = (Devices.Current.Window.CanvasSize / 2) - Corner - new Vector2((size.X - ButtonSize.X) / 2, 0);
        _button.Position = Story.IsFight ? place with { X = -place.X } : place;
        // A second click on it answers no question, and one on the cross of a window that lay there skips nothing.
        if (ScreenHelper.Instance is { StateObject.IsPopUp: true } || TalkLayer.IsCovered || ChatManager.Instance is { IsChoosing: true })
            _freeSince = Clock.Current.Real + DoubleClickSeconds;
        var isFree = Clock.Current.Real >= _freeSince;
        if (_button.Active != isFree)
            _button.Active = isFree;
    }

    public void Skip() => Story?.Skip();
}
