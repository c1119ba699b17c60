/*
 * Fills the page that describes the chosen skill or another text, and carries out the improvement
 * of a skill. Explain writes the texts and sets the button; UpgradeSkill asks, and Improve spends
 * the point once the player has agreed. Both forms of Explain finish with FitText and then
 * PageChanged, on which the screen can renew its focus. The places of all parts are derived from
 * Page, which depends on the layout and on whether this is a sheet.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The page below the skills: what the chosen thing does, and the way to improve it.
public sealed partial class PlayerStats
{
    private const float PageMargin = 13;
    private const float TipSeconds = 0.1f;
    private const float ButtonWidth = 98;
    /// <summary>
    /// The height of the page where this isn't a sheet.
    /// </summary>
    private const float PreviewHeight = 80;

    private readonly Sprite _tip = new("ui-page-tip") { Name = "Tip", Depth = 1 };
    private readonly Line _skillNameLabel = new() { Name = "SkillName", FontSize = Skin.TitleText, Pivot = new(0, 0.5f) };
    private readonly Line _skillDescriptionLabel = new() { Name = "SkillDescription", MaxLines = 0, Colour = Skin.SoftInk, Pivot = new(0, 1) };
    private readonly Sprite _skillCostHolder = Skin.Frame("ui-tag-blue", 44, 16);
    private readonly Label _skillCost = new Line { Position = new(7, 0.5f), Depth = 1 }.OnPicture();

    private readonly SceneObject _page = new("Page");

    // Where there is room beside the text: the skill's sign and its level.
    private readonly Sprite _skillIcon = new("", new(28, 28)) { Name = "SkillIcon", Depth = 1 };
    private readonly Line _skillLevel = new() { Name = "SkillLevel", FontSize = Skin.SmallText, Colour = Skin.SoftInk, Pivot = new(0, 0.5f) };

    private SkillSteps? _nextLevel;

    public SimpleButton UpgradeSkillButton { get; } = new("CharacterStats_Improve") { Name = "Improve" };

    /// <summary>A screen may need the room of the page for something else.</summary>
    public bool IsPageShown { get => _page.Active; set => _page.Active = value; }

    /// <summary>
    /// Off a sheet the page keeps its top and gets a fixed height, so the bottom has to move too: a
    /// top of 10 gives a bottom of -70.
    /// </summary>
    private Rect Page => _isSheet ? _layout.Page : _layout.Page with { Bottom = _layout.Page.Top - PreviewHeight, Height = PreviewHeight };

    private float TextLeft => Page.Left + PageMargin;

    /// <summary>
    /// In the wide layout the name makes room for the icon, which is 28 wide around TextLeft + 13
    /// and so ends at 27.
    /// </summary>
    private float NameLeft => TextLeft + (_layout.IsWide ? 33 : 0);

    private float NameHeight => Page.Top - (_layout.IsWide ? 14 : 17);

    /// <summary>Asks, then spends a point on the chosen skill.</summary>
    public void UpgradeSkill()
    {
        // Passive skills come first in the list, so an index below Passives is one of them or no
        // choice at all. The button's state is checked because keys call this method directly.
        if (SelectedSkill < Passives || _charSelected is not { } member || _skills[SelectedSkill] is not { } skill || !UpgradeSkillButton.IsEnabled)
            return;
        // Kept for the answer, as SelectedSkill may be another by then.
        var index = SelectedSkill;
        // A skill at level 0 is introduced by its full description, a learnt one by the text for
        // its upgrade. Member, skill and index are fixed now, so the answer applies to what was
        // asked.
        PopupQuestion.Show(new()
        {
            Title = skill.UpgradeQuestion,
            Message = OnPaper(skill.Level == 0 ? Tell(skill) : skill.UpgradeDescription)
                + (skill.WaitsForSpells ? "\n" + Texts.Current.Get("Sheet_NoSpellsYet") : ""),
            Agreed = () => Improve(member, skill, index),
        });
    }

    private void Improve(PlayerCharacter member, Skill skill, int index)
    {
        // Checked again, since things may have changed while the question was open. If no step is
        // gained there is no sound and no report.
        if (skill.IsMaxLevel || !member.UpgradeSkill(skill))
            return;
        StatsCenter.SkillUpgraded(skill, member);
        MediaLibrary.PlaySpendGoldSound();
        StatsCenter.CharacterSkillLeveled(member, skill);
        // The point is spent either way, but the display is left alone if it shows somebody else
        // by now.
        if (member != _charSelected)
            return;
        UpdateSkills(index);
        UpdateStats(visualFX: true);
        _skillsBtns[index].Celebrate();
    }

    private void Explain(Skill skill)
    {
        _skillNameLabel.Text = skill.SkillName;
        _skillDescriptionLabel.Text = OnPaper(Tell(skill));
        var cost = skill.ManaCostWithCb;
        _skillCost.Text = $"{cost}";
        _skillCostHolder.Active = cost > 0;
        // Measured from the printed name, so the name must be set first. The tag is 44 wide and
        // placed by its middle, which leaves a gap of 10 after the name.
        _skillCostHolder.Position = new(NameLeft + _skillNameLabel.PrintedSize.X + 32, NameHeight);
        // Before the next line, because MoveTip looks at whether the tip was visible and then
        // turns it on itself.
        MoveTip(_skillsBtns[SelectedSkill].Position.X);
        _tip.Active = !_layout.IsWide || SelectedSkill >= Passives; // the others stand elsewhere
        // Only skills after the passive ones can grow, and only on a sheet; this also decides
        // about the level and the preview of the next one.
        var canGrow = _isSheet && SelectedSkill >= Passives;
        UpgradeSkillButton.Active = canGrow;
        var obstacle = ObstacleTo(skill);
        // An obstacle takes the place of the caption, so the disabled button says why it can't be
        // pressed.
        UpgradeSkillButton.Text = Texts.Current.Get(obstacle ?? (skill.LearntLevel == 0 ? "CharacterStats_Learn" : "CharacterStats_Improve"));
        UpgradeSkillButton.IsEnabled = canGrow && obstacle is null;
        (_skillIcon.Active, _skillIcon.Picture, _skillIcon.Thing) = (_layout.IsWide, skill.Image, skill.Name);
        _skillLevel.Text = canGrow ? Texts.Current.Get("CharacterStats_Title_Level") + $" {skill.Level}" : Texts.Current.Get("CharacterStats_Title_Passive");
        _nextLevel?.Show(canGrow ? skill : null);
        FitText();
        PageChanged?.Invoke();
    }

    /// <summary>Why the skill can't be improved now, as the grey button says it.</summary>
    private string? ObstacleTo(Skill skill) => skill.IsMaxLevel ? "CharacterStats_BestLevel"
        : !HasPoints ? "CharacterStats_NoPoints"
        : MasterManager.Instance is { IsInBattleMode: true } ? "CharacterStats_AfterFight"
        : null;

    // With what its user adds to the damage, if there is one; in a fight, with what the enemies resist, as its menu says.
    internal static string Tell(Skill skill) => skill.Caster is null ? skill.Description
        : MasterManager.Instance is { IsInBattleMode: true } ? FightWords.Describe(skill)
        : skill.DescribeInFight();

    private void Explain(LocalisationKey? text)
    {
        _skillNameLabel.Text = text is null ? "" : Texts.Current.Get(text.KeyTitle, text.Sheet);
        _skillDescriptionLabel.Text = text is null ? "" : Texts.Current.Get(text.Key, text.Sheet);
        // Nothing here is a skill, so all that belongs to one is hidden. This has to come before
        // FitText, which gives the text more height when the button is gone.
        _tip.Active = _skillCostHolder.Active = UpgradeSkillButton.Active = _skillIcon.Active = false;
        _skillLevel.Text = "";
        _nextLevel?.Show(null);
        FitText();
        PageChanged?.Invoke();
    }

    /// <summary>
    /// Exchanges the colour mark around numbers in skill texts for the one used on this page; the
    /// words stay the same.
    /// </summary>
    private static string OnPaper(string text) => text.Replace(Skill.NumberColour, "[8D2A3B]", StringComparison.Ordinal);

    // A long text must leave the button free.
    private void FitText()
    {
        // In the wide layout the button stands beside the text and takes 110 of its width.
        // Otherwise it stands below and takes 34 of the height, or 5 when hidden. A narrow page of
        // 300 by 100 with the button leaves 274 by 36.
        var ofButton = _layout.IsWide ? new Vector2(ButtonWidth + 12, 12) : new Vector2(0, UpgradeSkillButton.Active ? 34 : 5);
        _skillDescriptionLabel.Size = Page.Size - new Vector2(2 * PageMargin, 30) - ofButton;
    }

    private void MoveTip(float x)
    {
        var place = new Vector2(x, Page.Top + 2.5f);
        // A glide still under way would carry the tip on to its old goal.
        _tip.Object.StopTweens();
        // A visible tip glides to the new skill; a hidden one is put there at once, so that it
        // doesn't come in from a place long left.
        if (_tip.Active)
            _tip.Object.MoveTo(place, TipSeconds, realTime: true);
        else
            _tip.Position = place;
        _tip.Active = true;
    }

    private void AddPage()
    {
        Object.Add(_page);
        _page.Add(Skin.Frame(Skin.Page, Page.Width, Page.Height)).Position = Page.Centre;
        if (_isSheet && !_layout.IsWide)
            _page.Add(new Sprite("doodle-mugring") { Position = new(82, Page.Top - 78) });
        _page.Add(_tip).Active = false;
        _page.Add(_skillNameLabel).Position = new(NameLeft, NameHeight);
        _page.Add(_skillDescriptionLabel).Position = new(TextLeft, Page.Top - (_layout.IsWide ? 36 : 29));
        if (_layout.IsWide)
            AddExtras();

        _skillCostHolder.Name = "ManaCost";
        _page.Add(_skillCostHolder).Add(new Sprite("stat_energy", new(12, 12)) { Position = new(-12, 0.5f) });
        _skillCostHolder.Add(_skillCost);

        UpgradeSkillButton.SetClickDelegate(nameof(UpgradeSkill), this);
        UpgradeSkillButton.Size = new(ButtonWidth, 28);
        // Placed by its middle, 28 high, so it reaches from 9 to 37 above the bottom of the page.
        // The wide StepsRoom begins at 39, just above it; change them together.
        UpgradeSkillButton.Position = new(Page.Right - 9 - (ButtonWidth / 2), Page.Bottom + 23);
        UpgradeSkillButton.Add(new Sprite("mark-plus", new(14, 14)) { Position = new(-33, 1.5f), Depth = 1 });
        UpgradeSkillButton.Label?.Size = new(62, 18);
        UpgradeSkillButton.Label?.Position = new(10, 1);
        // Hidden until a skill that can grow is explained.
        _page.Add(UpgradeSkillButton).Active = false;
        // Elsewhere _nextLevel stays null, which is why Explain calls it with a question mark.
        if (_isSheet)
            _nextLevel = _page.Add(new SkillSteps(StepsRoom, _layout.IsWide ? 1 : 2) { Name = "NextLevel" });
    }

    // Above the button, or beside it.
    private Rect StepsRoom => _layout.IsWide
        ? new(Page.Right - 9 - ButtonWidth, Page.Bottom + 39, ButtonWidth, Page.Height - 45)
        : new(TextLeft, Page.Bottom + 6, Page.Width - ButtonWidth - (2 * PageMargin), 32);

    private void AddExtras()
    {
        _skillIcon.Position = new(TextLeft + 13, Page.Top - 20);
        _page.Add(_skillIcon);
        // Shares NameLeft with the name, so the level stands right under it, beside the icon.
        _page.Add(_skillLevel).Position = new(NameLeft, Page.Top - 27);
    }
}
