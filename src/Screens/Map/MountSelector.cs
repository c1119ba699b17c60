/*
 * Draws one button for the mount in use and a row of buttons for the others, which are made when
 * first needed and then used again. Activated reads the owned mounts from the shared save and
 * builds the list anew. Toggle opens or closes the row, and SelectMount swaps two mounts and
 * writes the choice to Mounts.Current. All of them end up in UpdateMountButtons, which draws from
 * CurrentMount, AvailableMounts and _isOpen, so these must be set before it runs.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Shows what the party rides; a press offers the other mounts. With the horse alone there is nothing to see.</summary>
public sealed class MountSelector : Component
{
    private const float SignSize = 25;

    private static readonly Vector2 ButtonSize = new(33, 33);
    private const string SignPrefix = "mount_icon_";

    private readonly List<SimpleButton> _choices = [];
    private readonly SimpleButton _selected = MakeButton();
    private bool _isOpen;

    /// <summary>What the party rides.</summary>
    public string CurrentMount { get; private set; } = Mounts.Horse;

    /// <summary>What it could ride instead.</summary>
    public List<string> AvailableMounts { get; private set; } = [];

    public bool HasChoice => IsActiveInScene && _selected.Active;

    public override void Wake()
    {
        _selected.Name = "Mount";
        _selected.SetClickDelegate(nameof(Toggle), this);
        // The hint asks Mounts.Current each time it is shown, so it needs no update after a swap.
        _selected.Object.Attach(new Hint(static () => (NameOf(Mounts.Current), HowToChange)));
        KeyTag.AddForPad(_selected, InputEvents.Action3);
        Add(_selected);
    }

    // Keys change it at once.
    private static string HowToChange
    {
        get
        {
            var hint = Texts.Current.Get("Mount_Hint");
            if (InputManager.UsesPad || ControllerSelector.Instance.Initialized)
                return hint;
            return $"{hint} ({KeyName.Of(InputManager.Instance.GetKey(InputEvents.Action3).Key)})";
        }
    }

    public override void Activated()
    {
        var owned = SaveManager.Instance.SharedSave.Mounts;
        CurrentMount = Mounts.Current;
        // The save lists only what was gained, so the horse is added here. The copy keeps the
        // removal below out of the save: with A and B owned and A in use, B and the horse remain.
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
        // A button left over from a longer list keeps its index; a press on it changes nothing.
        if (index >= AvailableMounts.Count)
            return;
        (CurrentMount, AvailableMounts[index]) = (AvailableMounts[index], CurrentMount);
        // Comes after the swap, because closing redraws the buttons from the swapped values.
        CloseSelection();
        Mounts.Current = CurrentMount;
    }

    private static string NameOf(string mount) => Texts.Current.Get("Mount_" + mount);

    private static SimpleButton MakeButton()
    {
        var button = new SimpleButton("") { Look = ButtonLook.Brown, Size = ButtonSize };
        // ShowMount finds the sprite by this name and does nothing if it is missing.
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
            // The first choice stands at 1 * (33 + 4) = 37, the second at 74; the selected button
            // keeps 0.
            button.Position = new((_choices.Count + 1) * (ButtonSize.X + 4), 0);
            // A copy for the hint below, which would otherwise read the count at the time it is
            // shown.
            var index = _choices.Count;
            button.Name = $"Mount {index + 1}";
            button.Object.Attach(new Hint(() => ("", index < AvailableMounts.Count ? NameOf(AvailableMounts[index]) : "")));
            button.SetClickDelegate(nameof(SelectMount), this, index);
            _choices.Add(Add(button));
        }

        // Goes through all buttons, not just the mounts, so that those past the end of a shorter
        // list are hidden.
        for (var i = 0; i < _choices.Count; i++)
        {
            _choices[i].Active = _isOpen && i < AvailableMounts.Count;
            if (i < AvailableMounts.Count)
                ShowMount(_choices[i], AvailableMounts[i]);
        }
    }
}
