namespace FiveChairs.Screens;

/// <summary>Tells in the menu how the exchange with the shared folder goes. Nobody who shares none sees it.</summary>
public sealed class SyncSign : Component
{
    private readonly Label _text = new Label { Name = "SyncSign", FontSize = Skin.SmallText, Pivot = new(0, 1) }.OnPicture();
    private string _shown = "";

    public override void Wake() => Add(_text);

    public override void EachFrame()
    {
        var key = BackendManager.Current?.CloudSave is not { } copies || SharedFolder.Current is null || SaveManager.Shared is not { SaveGameNames.Count: > 0 } ? ""
            : copies.SyncActive ? "Copies_Busy"
            : copies.IsShared switch { true => "Copies_Shared", false => "Copies_Gone", _ => "" };
        if (key == _shown)
            return;
        _shown = key;
        _text.Text = key.Length == 0 ? "" : Texts.Current.Get(key);
        _text.Colour = key == "Copies_Gone" ? Skin.Gold : Skin.Paper;
    }
}
