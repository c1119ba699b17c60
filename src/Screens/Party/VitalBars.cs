/*
 * Draws the bars of one member and keeps them current by asking each frame instead of listening
 * for events. Show stores the member and redraws only when one of the six numbers in _shown
 * differs; EachFrame repeats it with the stored member. Foresee works on that same member, so it
 * does nothing until Show has been given one.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Health, mana and experience of a member, followed frame by frame.</summary>
public sealed class VitalBars : Component
{
    private const float SignSide = 15;

    private readonly StatsLayout _layout;
    private readonly Label _healthLabel = new Line { Depth = 1 }.OnPicture();
    private readonly Label _magicLabel = new Line { Depth = 1 }.OnPicture();
    private readonly WideBar _barHealth;
    private readonly WideBar _barMagic;
    private readonly Bar? _barExperience;
    private PlayerCharacter? _member;
    private (int Hp, int MaxHP, int Mp, int MaxMP, int Experience, int Next) _shown;

    public VitalBars(StatsLayout layout, bool hasExperience)
    {
        _layout = layout;
        var width = layout.Bar.Width;
        _barHealth = AddBar(new WideBar(width, WideBar.Health), "Health", "stat_health", 0, _healthLabel);
        _barMagic = AddBar(new WideBar(width, WideBar.Energy), "Mana", "stat_energy", 1, _magicLabel);
        // Row 2 reads a third entry of BarHeights, so a layout used with experience must have one.
        if (hasExperience)
            _barExperience = AddBar(new Bar(width, Bar.Experience, 6), "Experience", "icon_special", 2, null);
    }

    public override void EachFrame() => Show(_member);

    /// <summary>How far health and mana would get with this; none takes it away.</summary>
    public void Foresee(Item? food)
    {
        if (_member is not { } member)
            return;
        // The gain grows with the member's bonus: 30 of 100 health, a gain of 20 and a bonus of
        // 0.5 give (30 + 20 * 1.5) / 100 = 0.6. The share is not capped here and may pass 1. No
        // food, no gain or a maximum of 0 gives 0.
        var potency = 1 + member.PassiveExtraPotionEffect;
        _barHealth.Foresee(Share(ItemAttributeType.Heal, member.ShownHp, member.MaxHP));
        _barMagic.Foresee(Share(ItemAttributeType.RecoverMana, member.ShownMp, member.MaxMP));

        float Share(ItemAttributeType gift, int now, int most) =>
            food?.GetIntAttribute(gift) is > 0 and var gain && most > 0 ? (now + (gain * potency)) / most : 0;
    }

    public void Show(PlayerCharacter? member)
    {
        _member = member;
        // The bars of somebody dead, or of nobody, stay as last drawn; the member is stored all
        // the same, so drawing goes on once he lives.
        if (member is null || !member.IsAlive())
            return;
        var now = (member.ShownHp, member.MaxHP, member.ShownMp, member.MaxMP, member.Experience, Helper.ExpToNextLevel(member.BaseLevel));
        if (now == _shown)
            return;
        _shown = now;
        // The cast keeps this from being whole-number division, which would give 0 for anything
        // below full health.
        _barHealth.Value = member.ShownHp / (float)member.MaxHP;
        _barHealth.Foreground.Picture = Bar.IsLow(_barHealth.Value) ? WideBar.LowHealth : WideBar.Health;
        _healthLabel.Text = $"{NumberText.Of(member.ShownHp)} / {NumberText.Of(member.MaxHP)}";
        // Without mana the bar is empty and only the maximum is printed, which also avoids
        // dividing by 0.
        var hasMana = member.MaxMP >= 1;
        _barMagic.Value = hasMana ? member.ShownMp / (float)member.MaxMP : 0;
        _magicLabel.Text = hasMana ? $"{NumberText.Of(member.ShownMp)} / {NumberText.Of(member.MaxMP)}" : NumberText.Of(member.MaxMP);
        // Item6 is the result of ExpToNextLevel, which has no name in the tuple because it comes
        // from a call: 150 of 600 fills a quarter.
        _barExperience?.Value = member.Experience / (float)now.Item6;
    }

    private T AddBar<T>(T bar, string stat, string sign, int row, Label? label)
        where T : ProgressBar
    {
        // The stat is both the bar's name and the ending of its two hint keys, so renaming it
        // needs matching texts. The hint fetches them when it is asked, not when the bar is made.
        var (middle, width) = _layout.Bar;
        (bar.Name, bar.Position) = (stat, new(middle, _layout.BarHeights[row]));
        Add(new Sprite(sign, new(SignSide)) { Position = new(_layout.BarSign, _layout.BarHeights[row]) });
        Add(bar).Object.Attach(new HitBox(new Vector2(width, 13)));
        bar.Object.Attach(new Hint(() => (Texts.Current.Get("CharacterStats_Title_" + stat), Texts.Current.Get("CharacterStats_Desc_" + stat))));
        if (label is not null)
            bar.Add(label);
        return bar;
    }
}
