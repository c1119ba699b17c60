using System.Numerics;

namespace FiveChairs.Screens;

// Health, mana and experience, followed frame by frame.
public sealed partial class PlayerStats
{
    private const float BarWidth = 107;
    private const float BarHeight = 13;

    private readonly Label _healthLabel = Skin.Literal("", Skin.BodyText).OnPicture();
    private readonly Label _magicLabel = Skin.Literal("", Skin.BodyText).OnPicture();
    private readonly Bar _barHealth = new(BarWidth, Bar.Health, BarHeight) { Name = "Health" };
    private readonly Bar _barMagic = new(BarWidth, Bar.Energy, BarHeight) { Name = "Mana" };
    private readonly Bar _barExperience = new(BarWidth, Bar.Experience, 6) { Name = "Experience" };
    private (int Hp, int MaxHP, int Mp, int MaxMP, int Experience, int Next) _shown;

    public override void EachFrame() => FollowBars();

    private void FollowBars()
    {
        if (_charSelected is not { } member || !member.IsAlive())
            return;
        var now = (member.ShownHp, member.MaxHP, member.ShownMp, member.MaxMP, member.Experience, Helper.ExpToNextLevel(member.BaseLevel));
        if (now == _shown)
            return;
        _shown = now;
        _barHealth.Value = member.ShownHp / (float)member.MaxHP;
        _barHealth.Foreground.Picture = Bar.OfHealth(_barHealth.Value);
        _healthLabel.Text = $"{NumberText.Of(member.ShownHp)} / {NumberText.Of(member.MaxHP)}";
        var hasMana = member.MaxMP >= 1;
        _barMagic.Value = hasMana ? member.ShownMp / (float)member.MaxMP : 0;
        _magicLabel.Text = hasMana ? $"{NumberText.Of(member.ShownMp)} / {NumberText.Of(member.MaxMP)}" : NumberText.Of(member.MaxMP);
        _barExperience.Value = member.Experience / (float)now.Item6;
    }

    private void AddBars()
    {
        AddBar(_barHealth, "stat_health", "Health", -24, _healthLabel);
        AddBar(_barMagic, "stat_energy", "Mana", -45, _magicLabel);
        if (_isSheet)
            AddBar(_barExperience, "icon_special", "Experience", -63, null);
    }

    private void AddBar(Bar bar, string sign, string stat, float y, Label? label)
    {
        Add(new Sprite(sign, new(15, 15)) { Position = new(-220, y) });
        Add(bar).Position = new(-154, y);
        bar.Object.Attach(new HitBox(new Vector2(BarWidth, BarHeight)));
        bar.Object.Attach(new Hint(() => (Texts.Current.Get("CharacterStats_Title_" + stat), Texts.Current.Get("CharacterStats_Desc_" + stat))));
        if (label is null)
            return;
        label.Depth = 1;
        bar.Add(label);
    }
}
