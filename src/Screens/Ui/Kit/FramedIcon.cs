namespace FiveChairs.Screens;

/// <summary>A thing in a slot that only shows it.</summary>
public sealed class FramedIcon : Component
{
    public FramedIcon(string picture, string thing = "", float side = 36)
    {
        Object.Attach(Skin.Frame(Skin.Slot, side, side));
        Add(new Sprite(picture, new(side - 8, side - 8)) { Name = "Icon", Thing = thing });
    }
}
