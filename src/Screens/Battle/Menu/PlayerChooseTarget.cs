namespace FiveChairs.Screens;

/// <summary>Tells the player whom to pick, and what it would do. <see cref="TargetMarks"/> shows who can be picked.</summary>
public sealed class PlayerChooseTarget : Component, ITargetPrompt, IOnLanguageChange
{
    public static ScreenRow Row =>
        new("Panel-PlayerChooseTarget", ScreenList.CommandDepth - 1, static () => [ScreenRow.Provide<ITargetPrompt, PlayerChooseTarget>(new())]);

    private const float DefaultWidth = 160;
    private const float Height = 40;

    // With a text between sign and cancel button. Anything higher would cover the bars of the front row.
    private const float WidthWithText = 426;
    private const float HeightWithText = 43;
    private const float WidestDetail = 400;
    private const float TwoLines = 22;
    private const float Gap = 7;
    private const float SignSize = 28;
    private const float SignRoom = 42;
    private const float CancelRoom = 44;
    private const float ReasonSeconds = 2;
    private const float LeastTold = 0.05f; // of a hit: nobody decides anything for less

    private readonly StripCard _card = new();
    private readonly Sprite _sign = new("", new(SignSize)) { Name = "Sign" };
    private readonly Line _targetLabel = new() { FontSize = Skin.HeadingText, Pivot = new(0, 0.5f) };
    private readonly Line _dmgLabel = new() { Pivot = new(0, 0.5f) };
    private readonly Line _about = new() { FontSize = Skin.SmallText, MaxLines = 0, Pivot = new(0, 1), Size = new(WidthWithText - SignRoom - CancelRoom, 24.5f) };
    private readonly Dictionary<Character, bool> _picks = [];
    private Func<Character?, string> _explain = static _ => "";
    private string _explanation = "";
    private CloseButton? _button;
    private string _damage = "";
    private Func<Character?, string> _forecast = static _ => "";
    private Character? _victim;
    private Item? _item;
    private Skill? _skill;
    private double _reasonEnds;
    private Action? _askAnew;

    public bool IsShown => Active;

    public bool AimsAtMonsters { get; private set; }

    public bool AimsAtParty { get; private set; }

    /// <summary>Of the party, the fallen can be picked too.</summary>
    public bool AimsAtDead { get; private set; }

    /// <inheritdoc/>
    /// <remarks>The marks ask in every frame, and nothing changes while the player aims.</remarks>
    public bool CanPick(Character target)
    {
        if (_picks.TryGetValue(target, out var known))
            return known;
        return _picks[target] = _item is { } item ? !item.ChangesNothingFor(target) && !item.IsWastedOn(target) : _skill?.IsWastedOn(target) != true;
    }

    /// <summary>Whoever is picked may not be the only one.</summary>
    public bool ReachesSeveral => _item?.GetIntAttribute(ItemAttributeType.Range) > 0 || _skill is { Range: > 0, TargetRandomEnemy: false };

    /// <summary>Everybody whom it would reach if it were aimed at this one.</summary>
    public IReadOnlyList<Character> ReachedFrom(Character aim) => _item is { } item ? item.SureTargets(aim)
        : _skill is { TargetRandomEnemy: false } skill ? skill.TargetsInReach(aim)
        : [aim];

    private static PlayerBattleScreen? Menu => Scene.Current.Find<PlayerBattleScreen>();

    public override void Wake()
    {
        Add(_card).Name = "Balloon";
        _card.Add(_sign);
        _card.Add(_targetLabel);
        _card.Add(_dmgLabel);
        _card.Add(_about);
        _button = _card.Add(new CloseButton(this, nameof(Cancel)) { Name = "Cancel" });
    }

    public override void EachFrame()
    {
        if (_reasonEnds == 0 || Clock.Current.Real < _reasonEnds)
            return;
        _reasonEnds = 0;
        ShowDetail(_damage, Skin.SoftInk);
    }

    public void OnLanguageChange()
    {
        if (Active)
            _askAnew?.Invoke();
    }

    public void SetupForAttack(int min, int max)
    {
        _askAnew = () => SetupForAttack(min, max);
        Menu?.ShowBar(false);
        (AimsAtMonsters, AimsAtParty, AimsAtDead) = (true, false, false);
        Show(Menu?.AttackPicture ?? "", Prompt("NewBattle_Target_Enemy"), Forecast, victim => QuestBook.Current.IsReallyInTutorial ? "" : SignsOf(victim));

        string Forecast(Character? victim)
        {
            var isLesson = QuestBook.Current.IsReallyInTutorial;
            var (damage, reason) = (new Forecast(min, max), "");
            if (victim is not null && !isLesson && Menu?.ActivePlayer is { } member)
            {
                damage = member.ForecastAttack(victim);
                var isSpared = damage.High == 0 && (victim.IsImmortalNow || victim.ShieldAgainst(weapons: true) is not null); // its signs say so
                reason = (isSpared ? "" : ReasonFor(member.ForecastAttack(null), damage)) + SharingOf(victim) + CriticalOf(damage);
            }

            var (low, high) = damage;
            return Texts.Current.Get(isLesson ? "ChooseTarget_Damage_Lesson" : "ChooseTarget_Damage", Texts.DefaultSheet, low == high ? $"{low}" : $"{low} - {high}") + reason;
        }
    }

    public void SetupForSkill(Skill skill)
    {
        if (!skill.IsTargetable)
            return;
        _askAnew = () => SetupForSkill(skill);
        var forFriends = skill.TargetsParty;
        var price = PlayerBattleScreen.PriceOf(skill, Menu?.ActivePlayer?.HealthCostOf(skill.ManaCost) ?? 0);
        var title = price.Length > 0 ? $"{skill.SkillName} {price}" : skill.SkillName;
        (AimsAtMonsters, AimsAtParty, AimsAtDead) = (!forFriends || skill.TargetsAny, forFriends || skill.TargetsAny, skill.CanTargetDead);
        Show(skill.Image, Prompt(forFriends ? "NewBattle_Target_Friendly" : "NewBattle_Target_Enemy"), Forecast,
            victim => Helper.Labelled(title, Markup.Strip(skill.DescribeInFight(victim)) + SavesOf(victim, skill.AttributeRoll, victim is null ? null : skill.HighestSaveOf(victim), forFriends ? null : skill.Condition))); // its colours are made for dark ground
        _skill = skill;

        string Forecast(Character? victim)
        {
            if (forFriends || victim is null)
                return forFriends ? "" : skill.DynamicDescriptionDamage(victim);
            var damage = skill.ForecastDamage(victim);
            return skill.DynamicDescriptionDamage(victim) + ReasonFor(skill, victim) + SharingOf(victim) + CriticalOf(damage);
        }
    }

    public void SetupForItem(Item item)
    {
        _askAnew = () => SetupForItem(item);
        var raises = item.GetIntAttribute(ItemAttributeType.Resurrect) > 0;
        var atEnemies = item.TargetType == ItemTargetType.TargetEnemies;
        (AimsAtMonsters, AimsAtParty, AimsAtDead) = (atEnemies, !atEnemies, raises);
        var key = atEnemies ? "NewBattle_Target_Enemy" : raises ? "ChooseTarget_AllyDead" : "NewBattle_Target_Friendly";
        Show(item.SpriteName, key, target => Helper.Labelled(item.ItemName(1), Markup.Strip(item.EffectFor(Menu?.ActivePlayer, target)).Replace("\n", " · ", StringComparison.Ordinal))
            + (atEnemies && target is not null && SavesOf(target, AttributeRollType.Body, item.HighestSaveOf(target), item.PassiveConditions.FirstOrDefault()?.Condition) is { Length: > 0 } saves ? $" ·{saves}" : ""));
        _item = item;
        if (atEnemies && MonsterManager.Current.GetAllMonsters(includingDead: false).TrueForAll(item.ChangesNothingFor))
            Explain(Texts.Current.Get("Battle_Floater_NoEffect"));
    }

    /// <summary>The player looks at this one: what it resists is counted in.</summary>
    public void LookAt(Character? victim)
    {
        if (victim == _victim)
            return;
        _victim = victim;
        (_damage, _explanation) = (_forecast(victim), _explain(victim));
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
            if (menu.IsSkillConfirmWindowActive)
                menu.CancelUseSkill();
            else if (IsShown)
                menu.CancelAttack();
        }

        Messenger.Send(new MessageChoosePlayer(-1));
        Hide();
    }

    public void Hide() => Active = false;

    /// <summary>What a skill does. Where there is no choice, also what a blow with it takes, and why that is less, or more, than its page says.</summary>
    internal static string Describe(Skill skill)
    {
        var reason = skill is { SureVictim: { } victim } and ({ Damage: > 0 } or { PerformAttack: true })
            ? (skill.Damage > 0 ? "" : $" · {skill.DynamicDescriptionDamage(victim)}") + ReasonFor(skill, victim) + SharingAmongAll()
            : skill.HasSummon ? ReasonFor(new(skill.SummonDamage, skill.SummonDamage), skill.ForecastSummon())
            : "";
        return reason.Length > 0 ? skill.DescriptionInFight.TrimEnd('.', '。') + reason : skill.DescriptionInFight;
    }

    // Whoever is confused aims in vain.
    private static string Prompt(string key) => Menu?.ActivePlayer?.HasCondition(Condition.ConditionType.Confusion) == true ? "NewBattle_Target_Confused" : key;

    private static string ReasonFor(Skill skill, Character victim)
    {
        var usual = skill.ForecastDamage(null);
        return usual.Low > 0 && skill.ImmortalAmong(victim) is { } immortal ? $" · {Helper.Labelled(immortal.CharacterName(1), Texts.Current.Get("Battle_Blow_Immortal"))}"
            : usual.Low > 0 && skill.ShieldOf(victim) is { } shield ? $" · {shield.Description}"
            : ReasonFor(usual, skill.ForecastDamage(victim));
    }

    /// <summary>Why this victim loses less, or more, than the menu said.</summary>
    private static string ReasonFor(Forecast usual, Forecast here)
    {
        var armour = here.Armour;
        var more = (Low: here.Low + armour.Low - usual.Low, High: here.High + armour.High - usual.High);
        return (IsWorthTelling(more) && Math.Min(more.Low, more.High) > 0 ? Tell("Battle_Forecast_Exposed", more.Low == more.High ? $"{more.High}" : $"{more.Low}-{more.High}") : "")
            + (IsWorthTelling(armour) ? armour.Low == armour.High ? Tell("Battle_Forecast_Resists", armour.High) : Tell("Battle_Forecast_ResistsEach") : "");

        bool IsWorthTelling((int Low, int High) change) => Math.Max(change.Low, change.High) >= LeastTold * usual.High;

        static string Tell(string key, params object[] parameters) => $" · {Texts.Current.Get(key, Texts.DefaultSheet, parameters)}";
    }

    /// <summary>What works on it: no mouse rests on whoever is chosen with keys. Several are only named.</summary>
    internal static string SignsOf(Character? bearer)
    {
        if (bearer is null)
            return "";
        var texts = Texts.Current;
        var effects = bearer.Buffs.Select(static buff => buff.Description).Where(static words => words.Length > 0).Distinct().ToList();
        if (bearer.IsImmortalNow && bearer.Skills.Find(static skill => skill.ChildSkills.Exists(static child => child.Skill == SkillsEnum.Immortality)) is { } immortality)
            effects.Insert(0, Helper.Labelled(immortality.KnownName, Markup.Strip(immortality.DescribeInFight())));
        if (bearer is MonsterCharacter { SecondHalfNews: { Length: > 0 } news, SecondHalf: var kept })
            effects.Add(kept is [var skill] && effects.Count + bearer.Conditions.Count == 0 ? texts.Language.Sentences(news + texts.Language.Stop, Markup.Strip(skill.Description)) : news);
        var isAlone = effects.Count + bearer.Conditions.Count == 1;
        return string.Join(" · ", effects.Concat(bearer.Conditions.Select(ailment =>
            isAlone ? texts.Language.Sentences(texts.Get(ailment.ConditionNameKey) + texts.Language.Stop, texts.Get(ailment.ConditionDescriptionKey)) : texts.Get(ailment.ConditionNameKey))));
    }

    private static string SharingOf(Character victim) => victim.SharersOfHits > 1 ? $" · {SharedBy(victim)}" : "";

    /// <summary>The same where all are hit: whoever is the only one to divide hits is named.</summary>
    private static string SharingAmongAll()
    {
        var enemies = MonsterManager.Current.GetAllMonsters(includingDead: false);
        return enemies.FindAll(static enemy => enemy.SharersOfHits > 1) is not [var one, ..] sharing ? ""
            : $" · {(sharing.Count == enemies.Count ? SharedBy(one) : Helper.Labelled(one.CharacterName(1), SharedBy(one)))}";
    }

    private static string SharedBy(Character victim) => Texts.Current.Get("Battle_Forecast_Shared", parameters: victim.SharersOfHits);

    private static string CriticalOf(Forecast damage) => damage is { CriticalChance: > 0, Critical: > 0 }
        ? $" · {Texts.Current.Get("Battle_Forecast_Critical", parameters: NumberText.Of(damage.Critical))}"
        : "";

    /// <summary>What the die of this victim has to show to withstand a skill or a thing.</summary>
    private static string SaveOf(Character? victim, AttributeRollType type, int? highest, Condition? ailment)
    {
        if (highest is null)
            return "";
        var name = Texts.Current.Get($"Battle_Throw_{type}");
        return $" {highest switch
        {
            >= SavedThrow.DieFaces => Texts.Current.Get("Battle_Forecast_Sure", parameters: name),
            < 1 => Texts.Current.Get("Battle_Throw_Hopeless", parameters: name),
            _ => Texts.Current.Get("Battle_Throw_Target", Texts.DefaultSheet, name, NumberText.FacesFrom(SavedThrow.Shown(highest.Value))),
        }}{(ailment is not null && victim?.WarinessOf(ailment.Type) is > 0 and var wary ? Texts.Current.Language.Aside(Texts.Current.Get("Battle_Forecast_Wary", parameters: wary)) : "")}";
    }

    /// <summary>The same with the throw that may rid it of the ailment before its next turn: whoever aims wants to know both.</summary>
    private static string SavesOf(Character? victim, AttributeRollType type, int? highest, Condition? ailment)
    {
        var first = SaveOf(victim, type, highest, ailment);
        if (victim is null || ailment?.HighestSaveInTurnOf(victim) is not (> 0 and var later))
            return first;
        var laterType = (AttributeRollType)(int)ailment.AttributeRoll;
        if (first.Length == 0)
            return SaveOf(victim, laterType, later, null);
        var texts = Texts.Current;
        return first + texts.Language.Pause + ((laterType, later) == (type, highest) ? texts.Get("Battle_Forecast_Twice")
            : texts.Get("Battle_Forecast_Later", Texts.DefaultSheet, texts.Get($"Battle_Throw_{laterType}"), NumberText.FacesFrom(SavedThrow.Shown(Math.Min(later, SavedThrow.DieFaces)))));
    }

    private void Show(string sign, string key, Func<Character?, string> forecast, Func<Character?, string>? explain = null)
    {
        Active = true; // builds itself first
        (_item, _skill) = (null, null);
        _picks.Clear();
        _reasonEnds = 0;
        _explain = explain ?? (static _ => "");
        _explanation = _explain(null);
        (_forecast, _victim, _damage) = (forecast, null, forecast(null));
        _sign.Picture = sign;
        _targetLabel.Text = Texts.Current.Get(key);
        ShowDetail(_damage, Skin.SoftInk);
        _card.Unfold();
    }

    /// <param name="text">What it would do, or why somebody can't be picked.</param>
    private void ShowDetail(string text, Colour colour)
    {
        var isReason = _reasonEnds > 0;
        var hasText = _explanation.Length > 0;
        // A reason takes the place of the explanation: there is room for a sentence.
        (_about.Text, _about.Colour) = hasText && isReason ? (text, colour) : (_explanation, Skin.SoftInk);
        (_dmgLabel.Text, _dmgLabel.Colour) = hasText && isReason ? (_damage, Skin.SoftInk) : (text, colour);
        _dmgLabel.FontSize = Skin.BodyText;
        // Who has found somebody to aim at no longer needs to be told to.
        var titleRoom = _targetLabel.PrintedSize.X + Gap;
        _targetLabel.Active = !hasText || _dmgLabel.PrintedSize.X <= WidthWithText - SignRoom - CancelRoom - titleRoom;
        if (!_targetLabel.Active)
            titleRoom = 0;
        var room = hasText ? WidthWithText - SignRoom - CancelRoom - titleRoom : WidestDetail;
        if (_dmgLabel.PrintedSize.X is var width && width > room)
            _dmgLabel.FontSize *= room / width;
        _card.Size = hasText
            ? new(WidthWithText, HeightWithText)
            : new(Math.Max(DefaultWidth, SignRoom + Math.Max(_targetLabel.PrintedSize.X, _dmgLabel.PrintedSize.X) + CancelRoom), Height);
        var left = _card.Size.X / -2;
        var textLeft = left + SignRoom + 2;
        _sign.Position = new(left + 23, 0.5f);
        _button?.Position = new((_card.Size.X / 2) - 21, 0.5f);
        if (hasText)
        {
            var higher = _about.PrintedSize.Y > TwoLines ? 1.3f : 0; // a third line would stand on the edge
            _targetLabel.Position = new(textLeft, 12.5f + higher);
            _dmgLabel.Position = new(textLeft + titleRoom, 12 + higher);
            _about.Position = new(textLeft, 5.5f + (1.5f * higher));
        }
        else
        {
            _targetLabel.Position = new(textLeft, text.Length == 0 ? 0 : 7);
            _dmgLabel.Position = new(textLeft, -7);
        }

        if (Menu?.ActivePlayer is { } member)
            _card.PointAt(member.Object.ScenePosition);
    }
}
