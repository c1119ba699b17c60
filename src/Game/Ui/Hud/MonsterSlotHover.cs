namespace FiveChairs.Game;

/// <summary>Makes a monster's slot answer before it is pressed: the figure lights up below the mouse and says who it is.</summary>
public sealed class MonsterSlotHover(int slot) : Component
{
    public const float Glow = 0.2f;

    private MonsterCharacter? Monster => GameManager.Instance.MonsterManager.GetMonster(slot);

    /// <summary>Once for each slot.</summary>
    public static void AddTo(int slot)
    {
        if (GameManager.Instance.MonsterManager.GetPlace(slot, useFillOrder: false)?.MonsterSlot is { } button && button.Find<MonsterSlotHover>() is null)
            button.Object.Attach(new MonsterSlotHover(slot));
    }

    public override void Wake()
    {
        // Where a monster is touched reaches far beside it; the frame of the focus hugs the figure.
        Object.Attach(new FocusShape(Figure));
        Object.Attach(new Hint(() => Monster is { } monster ? (monster.CharacterName(1), $"[icon_health] {monster.ShownHp}/{monster.MaxHP}") : ("", "")));
        Get<HitBox>().Hovered += over => Monster?.Sprite?.Brightness = over ? Glow : 0;
    }

    private Rect? Figure()
    {
        if (Monster?.Sprite is not { } figure)
            return null;
        var size = figure.Size / MonsterTable.Width;
        return new(-size.X / 2, 0, size.X, size.Y);
    }
}
