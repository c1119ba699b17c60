/*
 * Adds to TestGame what tests about belongings need: things by name, a campaign with a known bag,
 * an opened screen and a drag with the pointer. A test starts the campaign first, then opens a
 * screen and then drags, since each step needs what the one before has set up. Unknown things and
 * missing screens throw at once, so a misspelt name doesn't show up as a puzzling failure later
 * on.
 */
namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    public static Item Thing(string name) => GameLibrary.Instance.FindItem(name) ?? throw new ArgumentException($"There is no \"{name}\".");

    /// <summary>A campaign whose party owns nothing but this, with one of its members chosen.</summary>
    public TestGame StartCampaignWith(int gold, params IEnumerable<(string Name, int Count)> bag)
    {
        StartCampaign();
        Bag.Current.ItemInventory.Clear();
        Bag.Current.ItemStash.Clear();
        // Takes off what the members wear at the start, which clearing bag and stash doesn't
        // touch.
        foreach (var member in Party.Current.AllPlayers)
            member.Equipment.Init(member);
        SaveManager.Instance.SharedSave.Gold = gold;
        foreach (var (name, count) in bag)
            Bag.Current.AddItemToInventory(Thing(name), count);
        MasterManager.Instance?.LastSelectedChair = Helper.GetNextPlayer(-1, isNext: true);
        return this;
    }

    public T OpenScreen<T>(PanelStates state)
        where T : class
    {
        ScreenHelper.Instance.Trigger(state);
        Advance(0.3f); // its window has arrived
        return ScreenHelper.Instance.GetScreen<T>() ?? throw new InvalidOperationException($"No screen is a {typeof(T).Name}.");
    }

    /// <summary>Pulls one thing onto another with a real pointer.</summary>
    public void Drag(SceneObject what, SceneObject? onto)
    {
        var devices = Devices.Current;
        devices.MovePointer(what.ScenePosition);
        devices.PushPointer(PointerButton.Left, true);
        Frame();
        // A short move with the button held comes first, so that the press has become a drag
        // before the pointer reaches its target.
        devices.MovePointer(what.ScenePosition + new System.Numerics.Vector2(0, 9));
        Frame();
        // Without a target the pointer goes to a spot where nothing takes the thing.
        devices.MovePointer(onto?.ScenePosition ?? new(0, -168));
        Frame();
        devices.PushPointer(PointerButton.Left, false);
        Frame();
    }
}
