/*
 * Shows a balloon beside the acting member with a sign, a heading and a line of detail, while
 * something is being aimed. Each Setup method sets the AimsAt flags and hands Show a forecast
 * function, which turns the character looked at into the detail text. LookAt runs that function
 * again for a new victim, and Explain covers its text with a reason until EachFrame puts it back.
 * Cancel takes the choice back through the battle menu before it hides the prompt.
 */
namespace FiveChairs.Game;

/// <summary>Tells the player whom to pick, and what it would do. <see cref="TargetMarks"/> shows who can be picked.</summary>
public sealed class PlayerChooseTarget : Component, ITargetPrompt
{
    private const float DefaultWidth = 160;
    private const float Height = 40;
    private const float SignSize = 28;
    private const float SignRoom = 42;
    private const float CancelRoom = 44;
    private const float ReasonSeconds = 2;

    private readonly StripCard _card = new();
    private readonly Sprite _sign = new("", new(SignSize)) { Name = "Sign" };
    private readonly Label _targetLabel = Skin.Literal("", Skin.HeadingText);
    private readonly Label _dmgLabel = Skin.Literal("", Skin.BodyText);
    private CloseButton? _button;
    /// <summary>
    /// The last forecast, kept even while a reason covers it, so that it can return without being
    /// worked out again.
    /// </summary>
    private string _damage = "";
    private Func<Character?, string> _forecast = static _ => "";
    private Character? _victim;
    /// <summary>
    /// In real seconds; 0 means that no reason is showing.
    /// </summary>
    private double _reasonEnds;

    public bool IsShown => Active;

    public bool AimsAtMonsters { get; private set; }

    public bool AimsAtParty { get; private set; }

    /// <summary>Of the party, the fallen can be picked too.</summary>
    public bool AimsAtDead { get; private set; }

    private static PlayerBattleScreen? Menu => Scene.Current.Find<PlayerBattleScreen>();

    public override void Wake()
    {
        Add(_card).Name = "Balloon";
        _card.Add(_sign);
        _card.Add(_targetLabel).Pivot = new(0, 0.5f);
        _card.Add(_dmgLabel).Pivot = new(0, 0.5f);
        _dmgLabel.Colour = Skin.SoftInk;
        _button = _card.Add(new CloseButton(this, nameof(Cancel)) { Name = "Cancel" });
    }

    public override void EachFrame()
    {
        // A reason given at 10.0 stays until the first frame at 12.0 or later.
        if (_reasonEnds == 0 || Clock.Current.Real < _reasonEnds)
            return;
        _reasonEnds = 0;
        ShowDetail(_damage, Skin.SoftInk);
    }

    /// <summary>
    /// The range passed in is what shows while nobody is looked at, and throughout the tutorial.
    /// </summary>
    public void SetupForAttack(int min, int max)
    {
        Menu?.ShowBar(false);
        (AimsAtMonsters, AimsAtParty, AimsAtDead) = (true, false, false);
        Show(Menu?.AttackPicture ?? "", "NewBattle_Target_Enemy", Forecast);

        string Forecast(Character? victim)
        {
            // A forecast for a particular victim needs the victim, an acting member and no
            // tutorial; if one is lacking, min and max stand.
            var (low, high) = victim is not null && !GameManager.Instance.IsReallyInTutorial && Menu?.ActivePlayer is { } member
                ? member.ForecastAttack(victim, 1, basicAttack: true)
                : (min, max);
            // Equal ends shrink to one number: 12 and 12 give "12", 10 and 14 give "10 - 14".
            return Texts.Current.Get(GameManager.Instance.IsReallyInTutorial ? "ChooseTarget_Damage_Lesson" : "ChooseTarget_Damage", Texts.DefaultSheet, low == high ? $"{low}" : $"{low} - {high}");
        }
    }

    public void SetupForSkill(Skill skill)
    {
        if (!skill.IsTargetable)
            return;
        // A skill for either side sets both aim flags below, but its heading and its forecast
        // follow TargetsParty alone.
        var forFriends = skill.TargetsParty;
        (AimsAtMonsters, AimsAtParty, AimsAtDead) = (!forFriends || skill.TargetsAny, forFriends || skill.TargetsAny, skill.CanTargetDead);
        Show(skill.Image, forFriends ? "NewBattle_Target_Friendly" : "NewBattle_Target_Enemy", Forecast);

        string Forecast(Character? victim)
        {
            // Only the name is left for friends, or when the skill has no damage text.
            var damage = forFriends ? "" : skill.DynamicDescriptionDamage(victim);
            return damage.Length > 0 ? $"{skill.SkillName} · {damage}" : skill.SkillName;
        }
    }

    public void SetupForItem(Item item)
    {
        var raises = item.GetIntAttribute(ItemAttributeType.Resurrect) > 0;
        var atEnemies = item.TargetType == ItemTargetType.TargetEnemies;
        (AimsAtMonsters, AimsAtParty, AimsAtDead) = (atEnemies, !atEnemies, raises);
        // Enemies come first: the heading for the fallen is used only by a reviving item that
        // isn't aimed at enemies.
        var key = atEnemies ? "NewBattle_Target_Enemy" : raises ? "ChooseTarget_AllyDead" : "NewBattle_Target_Friendly";
        var use = item.UseDescription.Replace("\n", " · ", StringComparison.Ordinal);
        // The text is the same whoever is looked at, so the forecast ignores its argument.
        Show(item.SpriteName, key, _ => use);
    }

    /// <summary>The player looks at this one: what it resists is counted in.</summary>
    public void LookAt(Character? victim)
    {
        // Show has already worked out the text for null, so looking at nobody right after it
        // changes nothing.
        if (victim == _victim)
            return;
        _victim = victim;
        _damage = _forecast(victim);
        // While a reason shows, only _damage changes; EachFrame then brings back the text for the
        // latest victim.
        if (_reasonEnds == 0)
            ShowDetail(_damage, Skin.SoftInk);
    }

    /// <summary>Tells for a moment why somebody can't be picked.</summary>
    public void Explain(string reason)
    {
        _reasonEnds = Clock.Current.Real + ReasonSeconds;
        ShowDetail(reason, Skin.Bad);
    }

    /// <summary>Gives the choice up: whoever waits for it sees the prompt gone.</summary>
    public void Cancel()
    {
        if (Menu is { } menu)
        {
            // The card is asked about first because it is also open while a skill seeks its
            // target, and such a choice has to be withdrawn as a skill, not as an attack.
            if (menu.IsSkillConfirmWindowActive)
                menu.CancelUseSkill();
            else if (IsShown)
                menu.CancelAttack();
        }

        Messenger.Send(new MessageChoosePlayer(-1));
        Hide();
    }

    public void Hide() => Active = false;

    private void Show(string sign, string key, Func<Character?, string> forecast)
    {
        Active = true; // builds itself first
        // A reason left from an earlier choice would otherwise keep LookAt from showing the new
        // forecasts.
        _reasonEnds = 0;
        (_forecast, _victim, _damage) = (forecast, null, forecast(null));
        _sign.Picture = sign;
        _targetLabel.Text = Texts.Current.Get(key);
        ShowDetail(_damage, Skin.SoftInk);
        _card.Unfold();
    }

    /// <summary>
    /// Lays the whole card out anew, since its width depends on the texts just set.
    /// </summary>
    private void ShowDetail(string text, Colour colour)
    {
        (_dmgLabel.Text, _dmgLabel.Colour) = (text, colour);
        var room = Math.Max(_targetLabel.PrintedSize.X, _dmgLabel.PrintedSize.X);
        // Text up to 74 wide fits the default 160. At 100 the card grows to 42 + 100 + 44 = 186,
        // so its left edge lies at -93 and both texts start at -49.
        _card.Size = new(Math.Max(DefaultWidth, SignRoom + room + CancelRoom), Height);
        var left = _card.Size.X / -2;
        _sign.Position = new(left + 23, 0.5f);
        // Without detail the heading sits in the middle; with it, the two lines part to 7 and -7.
        _targetLabel.Position = new(left + SignRoom + 2, text.Length == 0 ? 0 : 7);
        _dmgLabel.Position = new(left + SignRoom + 2, -7);
        _button?.Position = new((_card.Size.X / 2) - 21, 0.5f);
        if (Menu?.ActivePlayer is { } member)
            _card.PointAt(member.Object.ScenePosition);
    }
}
