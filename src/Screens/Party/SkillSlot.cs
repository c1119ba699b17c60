using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A skill of a party member as a square to press. Below it stands its level, at its corner whether it could be improved now.</summary>
public sealed class SkillSlot : Component
{
    public const float Side = 39.5f;

    private const float IconSide = 29;
    private const float JumpSeconds = 0.2f;

    private readonly string _frameName;
    private readonly Sprite _frame;
    private readonly Sprite _icon = new("", new(IconSide, IconSide)) { Name = "Icon" };
    private readonly Sprite _chip = Skin.Frame("ui-chip", 16, 12);
    private readonly Line _level = new() { FontSize = Skin.SmallText, Colour = Skin.Paper, Depth = 3 };
    private Skill? _skill;
    private readonly Sprite _mark = new("mark-plus") { Name = "Mark", Position = new(16, 17), Depth = 2 };

    /// <param name="hasHint">Else the page explains whatever the pointer rests on.</param>
    public SkillSlot(bool isPassive, bool hasHint)
    {
        _frameName = isPassive ? "characterwindow_passiveskill_left" : "characterwindow_activeskill";
        _frame = Object.Attach(Skin.Frame(_frameName, Side, Side));
        Object.Attach(new HitBox());
        if (hasHint)
            Object.Attach(new Hint(() => _skill is { } skill && !IsSelected ? (skill.SkillName, Markup.Strip(PlayerStats.Tell(skill))) : ("", "")));
        Button = Object.Attach(new SimpleButton());
        Add(_icon);
        _chip.Position = new(0, (-Side / 2) - 0.5f);
        _chip.Depth = 2;
        Add(_chip).Add(_level);
        Add(_mark);
        (_chip.Active, _mark.Active) = (false, false);
    }

    public SimpleButton Button { get; }

    public bool IsSelected
    {
        get;
        set
        {
            // The page explains it now, just where its hint would be.
            if (value && !field && Devices.Current.Pointer.Hovered == Button.Collider)
                ToolTip.HideToolTip();
            field = value;
            _frame.Picture = value ? _frameName + "_pressed" : _frameName;
            _icon.Position = new(0, value ? -0.5f : 0.5f);
        }
    }

    /// <summary>There is a point for it.</summary>
    public bool CanImprove { get => _mark.Active; set => _mark.Active = value; }

    /// <summary>Without a skill the place stays away.</summary>
    public void Show(Skill? skill)
    {
        _skill = skill;
        Active = skill is not null;
        _icon.Picture = skill?.Image ?? "";
        _icon.Thing = skill?.Name ?? "";
    }

    /// <param name="bonus">What things add to the learnt level, or take from it.</param>
    public void ShowLevel(int level, int bonus)
    {
        _chip.Active = true;
        _level.Text = bonus switch
        {
            > 0 => $"[icon_up][B3CF6C]{level}[-]",
            < 0 => $"[icon_down][EE7A5C]{level}[-]",
            _ => $"{level}",
        };
        _chip.Size = new(Math.Max(15, _level.PrintedSize.X + 9), 12);
    }

    /// <summary>The level has just risen.</summary>
    public void Celebrate()
    {
        _chip.Object.StopTweens();
        _chip.Scale = Vector2.One;
        _chip.Object.PunchScale(new(0.3f), JumpSeconds, realTime: true);
        _icon.Brightness = 0;
        Scene.Current.Tweens.Start(_icon, JumpSeconds, share => _icon.Brightness = MathF.Sin(share * MathF.PI), realTime: true);
    }
}
