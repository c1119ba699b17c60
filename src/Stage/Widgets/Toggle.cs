namespace FiveChairs.Stage;

/// <summary>A box that a click switches on and off. Of a group, only one is on.</summary>
public sealed class Toggle : Component
{
    private readonly string _off;
    private readonly string _on;

    public Toggle(string off, string on, bool isOn = false)
    {
        (_off, _on) = (off, on);
        Face = Object.Attach(new Sprite(off));
        Box = Object.Attach(new HitBox());
        Box.Clicked += Click;
        IsOn = isOn;
    }

    public Sprite Face { get; }

    public HitBox Box { get; }

    /// <summary>Toggles below one parent that share this name are a choice of one.</summary>
    public string Group { get; set; } = "";

    public bool IsOn
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Face.Picture = value ? _on : _off;
            if (value && Group.Length > 0)
                SwitchOthersOff();
            Changed?.Invoke(value);
        }
    }

    public event Action<bool>? Changed;

    /// <summary>What a click does: the one that is on in a group stays on.</summary>
    public void Click() => IsOn = Group.Length > 0 || !IsOn;

    private void SwitchOthersOff()
    {
        foreach (var other in Object.Parent?.AllBelow<Toggle>().Where(other => other != this && other.Group == Group).ToList() ?? [])
            other.IsOn = false;
    }
}
