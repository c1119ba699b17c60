using System.Numerics;

namespace FiveChairs.Players;

// Hand and eye: only what the pointer reaches can be pressed.
public sealed partial class Robot
{
    private const int StepsRemembered = 40;
    private const int CalmGlances = 5;
    private const int MostPresses = 6; // before it looks again
    private const float LongestPause = 0.4f;

    // They end the evening or lead to what the robot can't read, such as its own keys in another order.
    private static readonly string[] OffLimits = ["System", "SaveAndQuit", "Delete", "Button-Form", "Language"];

    // Beside what lies over the maps.
    private static readonly Vector2 MapMiddle = new(-80, 0);
    private static readonly Vector2 MapReach = new(150, 90);

    // Where any key may end the evening.
    private bool IsLeaving => Screens.CurrentPanelState == PanelStates.Settings
        || _scene.Root.AllBelow<Popup>(hiddenToo: false).SelectMany(static popup => popup.Object.AllBelow<Label>())
            .Any(static label => label.PlainText == Texts.Current.Get("System_QuitToMenu_Title"));

    /// <summary>Lets time pass.</summary>
    private void Wait(float seconds)
    {
        for (var end = _scene.Clock.Real + seconds; _scene.Clock.Real < end;)
            _scene.Frame(FrameSeconds);
    }

    private bool Press(string name) =>
        Press(_scene.Root.AllBelow<HitBox>(hiddenToo: false).FirstOrDefault(box => box.Object.Name == name && Devices.Reach(box) is not null));

    private bool Press(SimpleButton? button) => button is { IsActiveInScene: true, IsEnabled: true } && Press(button.Collider);

    /// <param name="thinks">False for a page that only has to be turned.</param>
    private bool Press(HitBox? box, bool thinks = true)
    {
        if (box is null || Devices.Reach(box) is not { } point)
            return false;
        Note(box.Object.Name);
        _onlyLeft = false;
        Devices.Current.PressAt(point);
        Diary.Think(!thinks ? GlanceSeconds : _habits.IsCareful ? Diary.ChoiceSeconds : Diary.ChoiceSeconds / 2);
        return true;
    }

    /// <summary>Presses an entry of a list, or scrolls towards it.</summary>
    private bool PressInList(SimpleButton? entry)
    {
        if (Press(entry))
            return true;
        if (entry is not { IsActiveInScene: true, IsEnabled: true } || entry.Object.FindAbove<ScrollView>() is not { } list)
            return false;
        var middle = list.Object.ScenePosition;
        Note($"scroll to {entry.Object.Name}");
        Devices.Current.MovePointer(middle);
        Devices.Current.TurnWheel(entry.Object.ScenePosition.Y < middle.Y ? -1 : 1);
        return true;
    }

    /// <summary>Presses a place on a map, or pulls the map until it is in sight.</summary>
    private bool PressOnMap(SimpleButton? place)
    {
        if (Press(place))
            return true;
        if (place is not { IsActiveInScene: true } || place.Object.FindAbove<ScrollView>() is null)
            return false;
        Note($"pull the map to {place.Object.Name} from {place.Object.ScenePosition}");
        var way = MapMiddle - place.Object.ScenePosition;
        Drag(MapMiddle, Vector2.Clamp(way, -MapReach, MapReach));
        return true;
    }

    private bool Strike(Key key, string why)
    {
        Note($"{key} to {why}");
        _onlyLeft = key == Key.Escape;
        Devices.Current.PushKey(key, true);
        _scene.Frame(FrameSeconds);
        Devices.Current.PushKey(key, false);
        return true;
    }

    /// <summary>Pulls the picture under the pointer along.</summary>
    private void Drag(Vector2 from, Vector2 way)
    {
        var devices = Devices.Current;
        devices.MovePointer(from);
        devices.PushPointer(PointerButton.Left, true);
        _scene.Frame(FrameSeconds);
        devices.MovePointer(from + (way / 2));
        _scene.Frame(FrameSeconds);
        devices.MovePointer(from + way);
        _scene.Frame(FrameSeconds);
        devices.PushPointer(PointerButton.Left, false);
    }

    /// <summary>Now and then presses some things in reach, or keys, at any pace.</summary>
    private void Fidget()
    {
        if (Dice.Looks.Next(0, CalmGlances) > 0)
            return;
        for (var presses = Dice.Looks.Next(1, MostPresses + 1); presses > 0; presses--)
        {
            PressAnything();
            Wait(Dice.Looks.Range(0, LongestPause));
        }
    }

    private void PressAnything()
    {
        if (IsLeaving)
        {
            Strike(Key.Escape, "stay at the table");
            return;
        }

        var things = _scene.Root.AllBelow<HitBox>(hiddenToo: false)
            .Where(static box => !OffLimits.Any(word => box.Object.Name.Contains(word, StringComparison.Ordinal)) && Devices.Reach(box) is not null).ToList();
        if (things.Count > 0 && Dice.Looks.Next(0, 4) > 0)
            Press(Dice.Looks.Pick(things), thinks: false);
        else
            Strike(Dice.Looks.Pick(Enum.GetValues<Key>()), "see what it does");
    }

    private T? Seen<T>()
        where T : Component => _scene.Root.FindBelow<T>(hiddenToo: false);

    private void Note(string step)
    {
        _lastSteps.Enqueue($"{_scene.Clock.Real:0.0} {Screens.CurrentPanelState}: {step}");
        if (_lastSteps.Count > StepsRemembered)
            _lastSteps.Dequeue();
    }
}
