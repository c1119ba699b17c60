/*
 * Puts the state of the shared folder's exchange into words. EachFrame has the monitor check
 * StateKey, and the handler added in Wake rewrites text and colour when the key has changed.
 */
namespace FiveChairs.Screens;

/// <summary>Tells in the menu how the exchange with the shared folder goes. Nobody who shares none sees it.</summary>
public sealed class SyncSign : Component
{
    private readonly Label _text = new Label { Name = "SyncSign", FontSize = Skin.SmallText, Pivot = new(0, 1) }.OnPicture();
    private readonly ValueChangeMonitor<string> _state = new(StateKey);

    /// <summary>
    /// A running sync outranks what IsShared says. Without backend, folder or saves, or while
    /// IsShared is null, the key is empty and so is the sign.
    /// </summary>
    private static string StateKey() =>
        BackendManager.Current?.CloudSave is not { } copies || SharedFolder.Current is null || SaveManager.Shared is not { SaveGameNames.Count: > 0 } ? ""
        : copies.SyncActive ? "Copies_Busy"
        : copies.IsShared switch { true => "Copies_Shared", false => "Copies_Gone", _ => "" };

    public override void Wake()
    {
        Add(_text);
        _state.ValueChanged += (_, key) =>
        {
            _text.Text = key.Length == 0 ? "" : Texts.Current.Get(key);
            _text.Colour = key == "Copies_Gone" ? Skin.Gold : Skin.Paper;
        };
    }

    public override void EachFrame() => _state.CheckChanged();
}
