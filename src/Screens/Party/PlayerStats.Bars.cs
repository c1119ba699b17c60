/*
 * Keeps the bars of health, mana and experience in step with the selected member. FollowBars
 * compares the member's values with those last shown on each frame and writes to the bars only
 * after a change. AddBars must have run before a member is set, since both FollowBars and Foresee
 * use the bars without a check. Foresee leaves the values alone and only marks how far a gain
 * would reach.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// Health, mana and experience, followed frame by frame.
public sealed partial class PlayerStats
{
    private readonly Label _healthLabel = Skin.Literal("", Skin.BodyText).OnPicture();
    private readonly Label _magicLabel = Skin.Literal("", Skin.BodyText).OnPicture();
    private WideBar _barHealth = null!; // made with the page
    private WideBar _barMagic = null!; // the same
    private Bar _barExperience = null!; // the same
    private (int Hp, int MaxHP, int Mp, int MaxMP, int Experience, int Next) _shown;

    public override void EachFrame() => FollowBars();

    /// <summary>How far health and mana would get with this; none takes it away.</summary>
    public void Foresee(Item? food)
    {
        if (_charSelected is not { } member)
            return;
        var potency = 1 + member.PassiveExtraPotionEffect;
        _barHealth.Foresee(Share(ItemAttributeType.Heal, member.ShownHp, member.MaxHP));
        _barMagic.Foresee(Share(ItemAttributeType.RecoverMana, member.ShownMp, member.MaxMP));

        // With 40 of 100 health, a gain of 20 and an extra effect of 0.5 this is (40 + 20 * 1.5) /
        // 100 = 0.7. It isn't capped here and can pass 1. No food, no gain or a maximum of 0 gives
        // 0.
        float Share(ItemAttributeType gift, int now, int most) => food?.GetIntAttribute(gift) is > 0 and var gain && most > 0 ? (now + (gain * potency)) / most : 0;
    }

    private void FollowBars()
    {
        // For a dead member the bars stay as they were last drawn.
        if (_charSelected is not { } member || !member.IsAlive())
            return;
        var now = (member.ShownHp, member.MaxHP, member.ShownMp, member.MaxMP, member.Experience, Helper.ExpToNextLevel(member.BaseLevel));
        if (now == _shown)
            return;
        _shown = now;
        _barHealth.Value = member.ShownHp / (float)member.MaxHP;
        _barHealth.Foreground.Picture = Bar.IsLow(_barHealth.Value) ? WideBar.LowHealth : WideBar.Health;
        _healthLabel.Text = $"{NumberText.Of(member.ShownHp)} / {NumberText.Of(member.MaxHP)}";
        // Without mana the bar is empty and only the maximum is printed, which also avoids
        // dividing by 0.
        var hasMana = member.MaxMP >= 1;
        _barMagic.Value = hasMana ? member.ShownMp / (float)member.MaxMP : 0;
        _magicLabel.Text = hasMana ? $"{NumberText.Of(member.ShownMp)} / {NumberText.Of(member.MaxMP)}" : NumberText.Of(member.MaxMP);
        _barExperience.Value = member.Experience / (float)now.Item6;
    }

    private void AddBars()
    {
        var width = _layout.Bar.Width;
        _barHealth = AddBar(new WideBar(width, WideBar.Health), "Health", "stat_health", 0, _healthLabel);
        _barMagic = AddBar(new WideBar(width, WideBar.Energy), "Mana", "stat_energy", 1, _magicLabel);
        // Made in every case, because FollowBars sets its value regardless, but put on display
        // only on a sheet.
        _barExperience = new(width, Bar.Experience, 6);
        if (_isSheet)
            AddBar(_barExperience, "Experience", "icon_special", 2, null);
    }

    private T AddBar<T>(T bar, string stat, string sign, int row, Label? label)
        where T : ProgressBar
    {
        (bar.Name, bar.Position) = (stat, new(_layout.Bar.Middle, _layout.BarHeights[row]));
        Add(new Sprite(sign, new(15, 15)) { Position = new(_layout.BarSign, _layout.BarHeights[row]) });
        Add(bar).Object.Attach(new HitBox(new Vector2(_layout.Bar.Width, 13)));
        bar.Object.Attach(new Hint(() => (Texts.Current.Get("CharacterStats_Title_" + stat), Texts.Current.Get("CharacterStats_Desc_" + stat))));
        if (label is null)
            return bar;
        label.Depth = 1;
        bar.Add(label);
        return bar;
    }
}
