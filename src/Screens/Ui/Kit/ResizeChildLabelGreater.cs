namespace FiveChairs.Screens;

/// <summary>
/// Lets the sprite on its object grow with the labels below it. When a caption needs a second line, the pad's icon
/// before it gets a line of its own.
/// </summary>
public sealed class ResizeChildLabelGreater : Component
{
    private const float Margin = 4;

    private float _originalHeight;

    public override void Wake() => _originalHeight = Get<Sprite>().Size.Y;

    public override void Activated() => OnControllerChange();

    /// <summary>The captions changed: fits at the end of the frame.</summary>
    public void OnControllerChange()
    {
        if (Active)
            Scene.Current.AtEndOfFrame(UpdateLabel);
    }

    private void UpdateLabel()
    {
        if (!this.IsAlive())
            return;
        var height = _originalHeight;
        var wraps = false;
        foreach (var label in Object.AllBelow<Label>(hiddenToo: false))
        {
            if (label.Size.Y > height)
                height = label.Size.Y + Margin;
            wraps |= label.WrappedText.Contains('\n');
        }

        var sprite = Get<Sprite>();
        sprite.Size = sprite.Size with { Y = height };
        if (wraps && PutIconsOnOwnLines())
            OnControllerChange();
    }

    private bool PutIconsOnOwnLines()
    {
        var changed = false;
        foreach (var caption in Object.AllBelow<LabelLocalization>(hiddenToo: false))
        {
            if (caption.BeforeAddition.Length == 0 || caption.Find<Label>() is not { } label)
                continue;
            var text = caption.BeforeAddition + "\n" + Texts.Current.Get(caption.Key, caption.Sheet) + caption.AfterAddition;
            changed |= label.Text != text;
            label.Text = text;
        }
        return changed;
    }
}
