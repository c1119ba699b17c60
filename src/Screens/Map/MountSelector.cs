using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Shows what the party rides; a press offers the other mounts. With the horse alone there is nothing to see.</summary>
public sealed class MountSelector : Component
{
    private const float SignSize = 20;
    private const string SignPrefix = "mount_icon_";

    private readonly List<SimpleButton> _choices = [];
    private readonly SimpleButton _selected = MakeButton();
    private bool _isOpen;

    /// <summary>What the party rides.</summary>
    public string CurrentMount { get; private set; } = Mounts.Horse;

    /// <summary>What it could ride instead.</summary>
    public List<string> AvailableMounts { get; private set; } = [];

    public override void Wake()
    {
        _selected.SetClickDelegate(nameof(Toggle), this);
        Add(_selected);
    }

    public override void Activated()
    {
        var owned = SaveManager.Instance.SharedSave.Mounts;
        CurrentMount = Mounts.Current;
        AvailableMounts = [.. owned, Mounts.Horse];
        AvailableMounts.Remove(CurrentMount);
        CloseSelection();
        _selected.Active = owned.Count > 0;
    }

    public override void Deactivated() => CloseSelection();

    public void Toggle()
    {
        if (_isOpen)
            CloseSelection();
        else
            OpenSelection();
    }

    public void OpenSelection()
    {
        _isOpen = true;
        UpdateMountButtons();
    }

    public void CloseSelection()
    {
        _isOpen = false;
        UpdateMountButtons();
    }

    /// <summary>Changes places with the current one.</summary>
    public void SelectMount(int index)
    {
        (CurrentMount, AvailableMounts[index]) = (AvailableMounts[index], CurrentMount);
        CloseSelection();
        Mounts.Current = CurrentMount;
    }

    private static SimpleButton MakeButton()
    {
        var button = new SimpleButton("") { Look = ButtonLook.Brown, Size = Skin.SquareButton };
        button.Add(new Sprite("", new Vector2(SignSize)) { Name = "Sign", Depth = 1, Position = new(0, 1) });
        return button;
    }

    private static void ShowMount(SimpleButton button, string mount) =>
        button.Object.Child("Sign")?.Find<Sprite>()?.Picture = SignPrefix + mount;

    private void UpdateMountButtons()
    {
        ShowMount(_selected, CurrentMount);
        while (_choices.Count < AvailableMounts.Count)
        {
            var button = MakeButton();
            button.Position = new((_choices.Count + 1) * (Skin.SquareButton.X + 4), 0);
            button.SetClickDelegate(nameof(SelectMount), this, _choices.Count);
            _choices.Add(Add(button));
        }

        for (var i = 0; i < _choices.Count; i++)
        {
            _choices[i].Active = _isOpen && i < AvailableMounts.Count;
            if (i < AvailableMounts.Count)
                ShowMount(_choices[i], AvailableMounts[i]);
        }
    }
}
