/*
 * Shows the card that asks whom an attack, a skill or an item should hit, with a forecast for
 * whoever is looked at. One of the SetupFor methods starts a choice: it sets what can be aimed at,
 * hands its texts as functions to Show, which wipes the last choice, and only then notes the skill
 * or item. LookAt runs those functions again for each new target, and ShowDetail lays out the
 * card. CanPick judges targets by the same skill or item. The pick itself isn't made here; Cancel
 * gives it up and brings the menu's commands back.
 */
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
    /// <summary>
    /// 426 - 42 - 44 = 340.
    /// </summary>
    private const float TextWidth = WidthWithText - SignRoom - CancelRoom;
    private const float ReasonSeconds = 2;

    private readonly StripCard _card = new();
    private readonly Sprite _sign = new("", new(SignSize)) { Name = "Sign" };
    private readonly Line _targetLabel = new() { FontSize = Skin.HeadingText, Pivot = new(0, 0.5f) };
    private readonly Line _dmgLabel = new() { Pivot = new(0, 0.5f) };
    private readonly Line _about = new() { FontSize = Skin.SmallText, MaxLines = 0, Pivot = new(0, 1), Size = new(TextWidth, 24.5f) };
    /// <summary>
    /// Answers of CanPick; they hold for one skill or item only, so Show empties them.
    /// </summary>
    private readonly Dictionary<Character, bool> _picks = [];
    private Func<Character?, string> _explain = static _ => "";
    private string _explanation = "";
    private CloseButton? _button;
    /// <summary>
    /// The latest forecast, kept apart from its label so that it can come back after a reason has
    /// stood there.
    /// </summary>
    private string _damage = "";
    private Func<Character?, string> _forecast = static _ => "";
    private Character? _victim;
    private Item? _item;
    private Skill? _skill;
    /// <summary>
    /// On the real clock; 0 means that no reason is on show. ShowDetail reads it too, so it has to
    /// be set before that is called.
    /// </summary>
    private double _reasonEnds;
    private Action? _askAnew;

    public bool IsShown => Active;

    /// <summary>
    /// A skill for anybody sets both this and AimsAtParty. Hide leaves these flags as they were, so
    /// they count only while IsShown.
    /// </summary>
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
        // An item is judged by its own tests, else the skill by its own. A plain attack has
        // neither, so it rules nobody out.
        var isWasted = _item is { } item
            ? item.ChangesNothingFor(target) || item.IsWastedOn(target) || LosesFight(item) || RaisesNobody(item)
            : _skill is { } skill && (skill.IsWastedOn(target) || (skill.Resurrect && target.IsDead && IsDeathFinal));
        return _picks[target] = !isWasted;
    }

    private static bool IsDeathFinal => BattleManager.Instance is { DisableResurrection: true };

    /// <summary>It would, but the terrain lets nobody rise.</summary>
    public static bool RaisesNobody(Item item) => IsDeathFinal && item.GetIntAttribute(ItemAttributeType.Resurrect) > 0;

    /// <summary>It hides the last one who stands: then nobody is left to fight.</summary>
    public static bool LosesFight(Item item) => item.GetBoolAttribute(ItemAttributeType.FearAll) && Party.Current.PlayersAlive() < 2;

    /// <summary>Whoever is picked may not be the only one.</summary>
    public bool ReachesSeveral => _item?.GetIntAttribute(ItemAttributeType.Range) > 0 || _skill is { Range: > 0, TargetRandomEnemy: false };

    /// <summary>Everybody whom it would reach if it were aimed at this one.</summary>
    public IReadOnlyList<Character> ReachedFrom(Character aim) => _item is { } item ? item.SureTargets(aim)
        : _skill is { TargetRandomEnemy: false } skill ? skill.TargetsInReach(aim)
        : [aim];

    /// <summary>
    /// Looked up at each use, and null when the scene has none: the prompt then does without
    /// picture, health price and pointer.
    /// </summary>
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
        // Cleared before ShowDetail, which would take the forecast for another reason. LookAt has
        // kept _damage up to date meanwhile.
        _reasonEnds = 0;
        ShowDetail(_damage, Skin.SoftInk);
    }

    public void OnLanguageChange()
    {
        // The last setup is still known after Hide, and running it would open the prompt again.
        if (Active)
            _askAnew?.Invoke();
    }

    public void SetupForAttack(int min, int max)
    {
        _askAnew = () => SetupForAttack(min, max);
        // For a skill the menu has already done this in UseSkill.
        Menu?.ShowBar(false);
        (AimsAtMonsters, AimsAtParty, AimsAtDead) = (true, false, false);
        var isLesson = QuestBook.Current.IsReallyInTutorial; // which tells only the most needful
        Show(Menu?.AttackPicture ?? "", Prompt("NewBattle_Target_Enemy"), Forecast, victim => isLesson ? "" : FightWords.SignsOf(victim));

        // The bare range from min to max serves while nobody is looked at and throughout the
        // lesson; otherwise it is reckoned for this attacker and this victim.
        string Forecast(Character? victim) => victim is null || isLesson || Menu?.ActivePlayer is not { } member
            ? FightWords.OfDamage(min, max, isLesson)
            : FightWords.OfAttack(member, victim);
    }

    public void SetupForSkill(Skill skill)
    {
        if (!skill.IsTargetable)
            return;
        _askAnew = () => SetupForSkill(skill);
        var forFriends = skill.TargetsParty;
        var price = PlayerBattleScreen.PriceOf(skill, Menu?.ActivePlayer?.HealthCostOf(skill.ManaCost) ?? 0);
        (AimsAtMonsters, AimsAtParty, AimsAtDead) = (!forFriends || skill.TargetsAny, forFriends || skill.TargetsAny, skill.CanTargetDead);
        Show(skill.Image, Prompt(forFriends ? "NewBattle_Target_Friendly" : "NewBattle_Target_Enemy"), Forecast, Explanation);
        // Only after Show, which sets it to null. The functions below use the parameter instead,
        // because Show calls them before this line is reached.
        _skill = skill;

        string Forecast(Character? victim)
        {
            if (forFriends)
                return "";
            return victim is null ? skill.DynamicDescriptionDamage(victim) : FightWords.OfSkill(skill, victim);
        }

        string Explanation(Character? victim)
        {
            var words = Markup.Strip(skill.DescribeInFight(victim)); // its colours are made for dark ground
            var saves = victim is null ? "" : FightWords.SavesOf(victim, skill.AttributeRoll, skill.HighestSaveOf(victim), forFriends ? null : skill.Condition);
            return Helper.Labelled($"{skill.SkillName} {price}".TrimEnd(), saves.Length > 0 ? Texts.Current.Language.Sentences(words, saves) : words);
        }
    }

    public void SetupForItem(Item item)
    {
        _askAnew = () => SetupForItem(item);
        var raises = item.GetIntAttribute(ItemAttributeType.Resurrect) > 0;
        var atEnemies = item.TargetType == ItemTargetType.TargetEnemies;
        (AimsAtMonsters, AimsAtParty, AimsAtDead) = (atEnemies, !atEnemies, raises);
        var friendKey = raises ? "ChooseTarget_AllyDead" : "NewBattle_Target_Friendly";
        // Without an explanation ShowDetail takes the card that fits its text, and all there is to
        // say goes into the forecast.
        Show(item.SpriteName, atEnemies ? "NewBattle_Target_Enemy" : friendKey, Forecast);
        _item = item;
        // Has to follow Show, which would wipe the reason. The prompt stays open, and after two
        // seconds the forecast takes the reason's place.
        if (atEnemies && MonsterManager.Current.GetAllMonsters(includingDead: false).TrueForAll(item.ChangesNothingFor))
            Explain(Texts.Current.Get("Battle_Floater_NoEffect"));

        string Forecast(Character? target)
        {
            var effect = Markup.Strip(item.EffectFor(Menu?.ActivePlayer, target)).Replace("\n", " · ", StringComparison.Ordinal);
            var words = Helper.Labelled(item.ItemName(1), effect);
            if (!atEnemies || target is null)
                return words;
            if (item.GetIntAttribute(ItemAttributeType.DealDamage) > 0)
                words += FightWords.OfThrown(target);
            // Of the item's passive conditions only the first is counted in; with none, null is
            // passed.
            var saves = FightWords.SavesOf(target, AttributeRollType.Body, item.HighestSaveOf(target), item.PassiveConditions.FirstOrDefault()?.Condition);
            return saves.Length > 0 ? $"{words} · {saves}" : words;
        }
    }

    /// <summary>The player looks at this one: what it resists is counted in.</summary>
    public void LookAt(Character? victim)
    {
        if (victim == _victim)
            return;
        _victim = victim;
        (_damage, _explanation) = (_forecast(victim), _explain(victim));
        // A reason on show keeps its full time; EachFrame brings the new texts afterwards.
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
            // CancelUseSkill hides the prompt itself, so the other branch is for an attack or an
            // item.
            if (menu.IsSkillConfirmWindowActive)
                menu.CancelUseSkill();
            else if (IsShown)
                menu.CancelAttack();
        }

        // No chair has this index: the menu's TargetSelected turns negative ones away, so its
        // commands stay open.
        Messenger.Send(new MessageChoosePlayer(-1));
        Hide();
    }

    public void Hide() => Active = false;

    // Whoever is confused aims in vain.
    private static string Prompt(string key) => Menu?.ActivePlayer?.HasCondition(Condition.ConditionType.Confusion) == true ? "NewBattle_Target_Confused" : key;

    /// <summary>
    /// Starts from the texts for nobody (null). As _victim is null too, LookAt(null) changes
    /// nothing until somebody has been looked at.
    /// </summary>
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
        // Back to full size before measuring, or the shrinking below would add up from call to
        // call.
        _dmgLabel.FontSize = Skin.BodyText;
        // Who has found somebody to aim at no longer needs to be told to.
        var titleRoom = _targetLabel.PrintedSize.X + Gap;
        // A title 120 wide takes 127 with its gap and leaves 213 of 340. A forecast 250 wide
        // therefore hides the title and then fits unshrunk.
        _targetLabel.Active = !hasText || _dmgLabel.PrintedSize.X <= TextWidth - titleRoom;
        if (!_targetLabel.Active)
            titleRoom = 0;
        var room = hasText ? TextWidth - titleRoom : WidestDetail;
        // A forecast 400 wide in a room of 340 is printed at 0.85 of its size.
        if (_dmgLabel.PrintedSize.X is var width && width > room)
            _dmgLabel.FontSize *= room / width;
        // Without explanation the card grows with its longer line: 100 gives 42 + 100 + 44 = 186,
        // while 60 would give 146 and is raised to 160.
        _card.Size = hasText
            ? new(WidthWithText, HeightWithText)
            : new(Math.Max(DefaultWidth, SignRoom + Math.Max(_targetLabel.PrintedSize.X, _dmgLabel.PrintedSize.X) + CancelRoom), Height);
        // Positions count from the middle of the card: at a width of 426 the left edge is -213 and
        // the texts begin at -169.
        var left = _card.Size.X / -2;
        var textLeft = left + SignRoom + 2;
        _sign.Position = new(left + 23, 0.5f);
        _button?.Position = new((_card.Size.X / 2) - 21, 0.5f);
        if (hasText)
        {
            var higher = _about.PrintedSize.Y > TwoLines ? 2 : 0; // a third line would stand on the edge
            _targetLabel.Position = new(textLeft, 12.5f + higher);
            _dmgLabel.Position = new(textLeft + titleRoom, 12 + higher);
            _about.Position = new(textLeft, 5.5f + (1.5f * higher));
        }
        else
        {
            // A title alone stands in the middle; with a detail the two lie 7 above and 7 below
            // it.
            _targetLabel.Position = new(textLeft, text.Length == 0 ? 0 : 7);
            _dmgLabel.Position = new(textLeft, -7);
        }

        if (Menu?.ActivePlayer is { } member)
            _card.PointAt(member.Object.ScenePosition);
    }
}
