/*
 * Shows one guest at the bar and hands all input to the screen that owns the row: a press goes to
 * SelectSlot, a drag to the drag methods, a sideways key to Step. The index is fixed when the slot
 * is made, which holds because Populate makes new slots whenever the party changes.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Somebody who waits at the bar. The row can be dragged by any of them; sideways keys go along it.</summary>
public sealed class TavernSlot : Component, ITakesMovement
{
    public const float HeadHeight = 90;

    private const float TintSeconds = 0.12f;

    private static readonly Vector2 Reach = new(78, 88);

    private static readonly Colour CharDarkColor = SimpleButton.RgbToColor(128, 80, 80);

    private readonly TavernScreen _tavern;
    private readonly HeadIcon _head = new(HeadHeight);

    public TavernSlot(TavernScreen tavern, PlayerCharacter member, int index)
    {
        _tavern = tavern;
        Name = $"Slot {index + 1}";
        var box = Object.Attach(new HitBox(Reach));
        box.DragStarted += tavern.StartDragCharacters;
        box.Dragged += way => tavern.DragCharacters(way.X);
        box.DragEnded += _ => tavern.FinishDragCharacters();
        Button = Object.Attach(new SimpleButton());
        Button.SetClickDelegate(nameof(TavernScreen.SelectSlot), tavern, index);
        Add(new Sprite("tavern-shadow") { Name = "Shadow", Position = new(2, -43) });
        Add(_head).Setup(member);
        // IsSelected begins as false and its setter ignores an unchanged value, so the dark tint
        // has to be given here.
        _head.Tint(CharDarkColor);
    }

    public SimpleButton Button { get; }

    /// <summary>Stands in the light.</summary>
    public bool IsSelected
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _head.Tint(value ? Colour.White : CharDarkColor, TintSeconds);
        }
    }

    public bool TryMove(Vector2 pressed)
    {
        // Mostly upright movement is refused with false: (0.3, 0.8) is left alone, while (0.8,
        // 0.3) steps one to the right. An exact diagonal counts as sideways.
        if (pressed.X == 0 || Math.Abs(pressed.Y) > Math.Abs(pressed.X))
            return false;
        _tavern.Step(Math.Sign(pressed.X));
        return true;
    }
}
