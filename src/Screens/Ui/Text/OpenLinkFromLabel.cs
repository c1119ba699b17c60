namespace FiveChairs.Screens;

/// <summary>Makes the links in a label work. The one that the pointer is at, or a button that leads to the same page, lights up.</summary>
/// <param name="write">The text, with one of its links lit, or none: <see cref="Link"/> begins each.</param>
public sealed class OpenLinkFromLabel(Label label, Func<string?, string> write) : Component
{
    public const string LinkEnd = "[/u][/url][-]";

    private string? _lit;

    public static string Link(string address, string? lit) => $"[{(address == lit ? "1B90FF" : "4A5CA2")}][url={address}][u]";

    public override void Wake()
    {
        var box = label.Object.Attach(new HitBox());
        box.Clicked += () => ControllerClick(LinkAtPointer() ?? "");
        label.Text = write(null);
    }

    public override void EachFrame()
    {
        if (Devices.Current.Pointer.HasMoved)
            Light(LinkAtPointer());
    }

    public void ControllerEnter(string address) => Light(address);

    public void ControllerExit(string address)
    {
        if (_lit == address)
            Light(null);
    }

    public void ControllerClick(string address)
    {
        if (address.Length > 0)
            WebPages.Current.OpenUrl(address);
    }

    private string? LinkAtPointer() => label.UrlAt(Devices.Current.Pointer.Position);

    private void Light(string? address)
    {
        if (_lit == address)
            return;
        _lit = address;
        label.Text = write(address);
    }
}
