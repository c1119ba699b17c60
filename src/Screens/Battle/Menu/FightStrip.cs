/*
 * Shows on one card what a die decides, which skill an enemy uses and what a boss says, and leaves
 * the place to commands and questions. Battle events call the Show methods, which hand a play
 * routine to Show; the routine fills the card through Write, waits, and hides it. Since the plays
 * share the sign, the lines and _showing, a new one first stops the old. EachFrame hides the card
 * once IsTaken holds, and results that can't stay there go to the small dice. Activated and
 * Deactivated have to join and leave the same events.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Tells on the strip between the sides what dice decide and which skill an enemy uses. Commands and questions of the player
/// need that place more: it is quiet while they are there.
/// </summary>
public sealed class FightStrip : Component
{
    private const float StaySeconds = 1.1f;
    private const float NameSeconds = 1.2f;
    private const float RemarkSeconds = 1.6f;
    private const float FarewellSeconds = 2.4f;
    private const float BossNameSize = 19;
    private const float SignSize = 32;
    private const float TextEdge = 46;
    private const float Margin = 12;
    private const float Height = 43;
    private const float FacesWidth = 92;
    private const float FacesHeight = 7; // which they add to the card: higher, and its title would lie under the bars of the front row
    private const float WarningHeight = 11;
    private const float LineHeight = 15;
    private const float LineBelowTitle = 11.5f;
    private const float ShiftBelowTitle = 3.5f;
    private const float FramesPerSecond = 14;

    private readonly StripCard _card = new() { Active = false };
    private readonly Sprite _sign = new("", new Vector2(SignSize)) { Name = "Sign" };
    private readonly SpriteAnimation _spinning = new("", FramesPerSecond);
    private readonly Label _number = new Line { FontSize = Skin.TitleText, Depth = 2 }.OnPicture();
    private readonly Line _title = new() { FontSize = Skin.SmallText, Colour = Skin.SoftInk, Pivot = new(0, 0.5f) };
    private readonly Line _first = new() { Pivot = new(0, 0.5f) };
    private readonly Line _second = new() { FontSize = Skin.ButtonText, Pivot = new(0, 0.5f) };
    private readonly Line _warning = new() { FontSize = Skin.SmallText, Colour = Skin.Bad, Pivot = new(0, 0.5f) };
    private readonly FaceRow _faces = new(FacesWidth, depth: 1, hasGroove: true);
    private readonly SmallDice _small = new();
    /// <summary>
    /// The throw the card is about, kept until a second one at the same moment moves both to the
    /// small dice. EachFrame also reads it to save a result from a card that has to go.
    /// </summary>
    private (Character Thrower, SavedThrow Thrown)? _firstThrow;
    private Routine? _showing;
    /// <summary>
    /// Set by Say after Show, which clears it; while it holds, the end of the fight leaves the card
    /// alone.
    /// </summary>
    private bool _isFarewell;
    /// <summary>
    /// Game time of the latest throw. It starts at minus infinity, so the first throw can't pass
    /// for a simultaneous one.
    /// </summary>
    private double _lastThrow = double.NegativeInfinity;

    // By the commands or a question.
    private static bool IsTaken =>
        IBattleMenu.Current is PlayerBattleScreen { IsActiveInScene: true } || ITargetPrompt.Current is PlayerChooseTarget { IsActiveInScene: true };

    /// <summary>A throw stays in sight while somebody explains it.</summary>
    public bool IsHeld { get; set; }

    /// <summary>
    /// The number is switched on when a die has landed and off by the start of a play, so this is
    /// false during a roll, for a stunned thrower, and for skills and remarks. The card is checked
    /// too because hiding it leaves the number on.
    /// </summary>
    public bool IsShowingDie => _card.Active && _number.Active;

    public SceneObject Die => _sign.Object;

    public SceneObject? ShownCard => _card.IsActiveInScene ? _card.Object : null;

    /// <summary>Whatever lies on the strip now: commands, or what a die decides.</summary>
    public static SceneObject? CardInSight => Scene.Current.Root.Child("Panel-PlayerBattle") is { IsActiveInScene: true } menu
        ? menu
        : Scene.Current.Find<FightStrip>()?.ShownCard;

    /// <summary>Where the words of that are.</summary>
    public static Rect? WordsInSight => CardInSight?.FindBelow<StripCard>()?.SceneBounds;

    /// <summary>Where the terrain that strikes now is named.</summary>
    public static Rect? TerrainInSight => HUD.Instance?.TerrainEffectHud.NameInSight;

    /// <summary>What names the dice between the sides.</summary>
    public SceneObject? ShownTitle => _small.ShownTitle;

    /// <summary>Takes small dice away that a card would cut in half.</summary>
    public void MakeRoomFor(StripCard card) => _small.MakeRoomFor(card.SceneBounds);

    public override void Destroyed() => Scene.Current.Withdraw(this);

    public override void Wake()
    {
        Scene.Current.Provide(this);
        Add(_small);
        Add(_card);
        _sign.Object.Attach(_spinning);
        _card.Add(_sign);
        _card.Add(_number);
        _card.Add(_faces);
        foreach (var line in (Line[])[_title, _first, _second, _warning])
            _card.Add(line);
    }

    public override void Activated()
    {
        var fight = BattleEvents.Current;
        fight.ThrowShown += ShowThrow;
        fight.SkillAnnounced += ShowSkill;
        fight.BossMoved += ShowRemark;
        fight.InitiativeRolled += _small.ShowOrder;
        fight.StatesCleared += ClearAfterFight;
    }

    public override void Deactivated()
    {
        // Mirrors Activated line by line. A handler left behind would run twice after the next
        // activation.
        var fight = BattleEvents.Current;
        fight.ThrowShown -= ShowThrow;
        fight.SkillAnnounced -= ShowSkill;
        fight.BossMoved -= ShowRemark;
        fight.InitiativeRolled -= _small.ShowOrder;
        fight.StatesCleared -= ClearAfterFight;
        Clear();
    }

    public override void EachFrame()
    {
        if (!_card.Active || !IsTaken)
            return;
        // What the die said can still be read beside the commands.
        if (IsShowingDie && _firstThrow is var (thrower, thrown))
            _small.ShowResult(thrower, thrown);
        // Comes last, because IsShowingDie is false once the card is off. The running play isn't
        // stopped here; it goes on unseen until it ends or Show stops it.
        _card.Active = false;
    }

    // Last words are read to their end.
    private void ClearAfterFight()
    {
        if (_isFarewell)
            _small.TakeAway();
        else
            Clear();
    }

    private void Clear()
    {
        // A hold left on would keep the next throw's card waiting for an explanation that is over.
        _card.Active = IsHeld = false;
        _small.TakeAway();
    }

    // Of several at once each has a die beside its own bar; the strip would only be right about one.
    private void ShowThrow(Character thrower, SavedThrow thrown)
    {
        // Throws count as simultaneous when the game clock reads exactly the same. With A, B and C
        // at one moment, A gets the card, B clears it and puts A and B among the small dice, and C
        // joins them, as _firstThrow is null by then.
        var isOneOfMany = _lastThrow == Clock.Current.Game;
        _lastThrow = Clock.Current.Game;
        _small.TakeAway(thrower); // a second chance replaces the first result
        if (!isOneOfMany)
        {
            _firstThrow = (thrower, thrown);
            if (!IsTaken)
                Show(thrower, PlayThrow(thrower, thrown));
            return;
        }

        _card.Active = false;
        // If the same character throws again, the earlier result is out of date and isn't brought
        // back.
        if (_firstThrow is { } first && first.Thrower != thrower)
            _small.ShowThrow(first.Thrower, first.Thrown);
        _firstThrow = null;
        _small.ShowThrow(thrower, thrown);
    }

    private void ShowSkill(Character user, Skill skill)
    {
        if (!IsTaken)
            Show(user, PlaySkill(user, skill));
    }

    private void ShowRemark(Character boss, BossMoment moment)
    {
        if (moment == BossMoment.Fall && IsTaken)
            Run(SayFarewell(boss));
        else
            Say(boss, moment);
    }

    // The command that fells a boss leaves the strip a little later.
    private IEnumerator<Wait> SayFarewell(Character boss)
    {
        // Waits at most 2.4 seconds of game time; Say checks IsTaken again, so a menu that is
        // still open then means no farewell card. The routine isn't kept in _showing, so another
        // card shown meanwhile doesn't stop it.
        var end = Clock.Current.Game + FarewellSeconds;
        yield return Wait.Until(() => !IsTaken || Clock.Current.Game >= end);
        Say(boss, BossMoment.Fall);
    }

    private void Say(Character boss, BossMoment moment)
    {
        // The king comes in pieces, but speaks as one.
        var name = boss.IsKingCookie ? "King Cookie" : boss.Name;
        // Gives keys such as Boss_Fall_King Cookie. A missing text, or a moment the story tells,
        // leaves the remark empty.
        var line = $"Boss_{moment}_{name}";
        var speaks = Texts.Current.Has(line, "Monsters") && BattleManager.Instance?.IsToldByStory(boss, moment) != true;
        var remark = speaks ? Texts.Current.Get(line, "Monsters") : "";
        var warning = WarningOf(boss, moment);
        _small.TakeAway();
        // An entrance is shown even without words, for the boss's name; at other moments an empty
        // remark and warning show nothing.
        if (!IsTaken && (remark.Length > 0 || warning.Length > 0 || moment == BossMoment.Enter))
            Show(boss, PlayRemark(boss, remark, Texts.Current.Get($"Monster_Name_{name}", "Monsters"), warning, moment));
        _isFarewell = moment == BossMoment.Fall && _card.Active;
    }

    // A line each.
    private static string WarningOf(Character boss, BossMoment moment) => (moment, boss as MonsterCharacter) switch
    {
        (BossMoment.Enter, var monster) => $"{CharacterHUD.WarningOf(BattleDifficulty.EndangeredMembers())}\n{monster?.SecondHalfAhead}".Trim('\n'),
        (BossMoment.Half, { SecondHalfNews: var news }) => news,
        _ => "",
    };

    private void Show(Character speaker, IEnumerator<Wait> play)
    {
        // The old play would otherwise hide the new card when its own waiting ends.
        _showing?.Stop();
        _isFarewell = false;
        _card.Active = true;
        // Started before the card is aimed and measured, since Write in the play gives it its
        // size.
        _showing = Run(play);
        _card.PointAt(speaker.Object.ScenePosition, isAbove: speaker is not PlayerCharacter);
        _small.MakeRoomFor(_card.SceneBounds);
        _card.Unfold();
    }

    private IEnumerator<Wait> PlayThrow(Character thrower, SavedThrow thrown)
    {
        var texts = Texts.Current;
        var look = DieLook.Of(thrown.Type);
        var isHopeless = thrown.Target < 1; // no die would help
        var needed = thrown switch
        {
            _ when isHopeless => "Battle_Throw_Hopeless",
            { IsSure: true } => "Battle_Throw_Sure",
            _ => "Battle_Throw_Target",
        };
        var result = thrown switch
        {
            { Succeeded: true } => "Battle_Throw_Saved",
            { Face: 0 } => "Battle_Throw_Stunned",
            _ => "Battle_Throw_Failed",
        };
        // Both lines are written at once, though the second stays hidden until the die lies: Write
        // measures the two, so the card needn't change its width when the result appears.
        Write(
            texts.Get(needed, Texts.DefaultSheet, texts.Get($"Battle_Throw_{thrown.Type}"), NumberText.FacesFrom(thrown.LowestShown)),
            isHopeless ? "" : texts.Get(result, parameters: thrown.ShownFace),
            title: NameOf(thrown.Danger) is { Length: > 0 } danger ? $"{thrower.CharacterName(1)} · {danger}" : thrower.CharacterName(1),
            hasFaces: true);
        _second.Active = _number.Active = false;
        _faces.Show(thrown.LowestShown, PartyDie.Sides);
        if (isHopeless)
        {
            _spinning.Pause();
            _sign.Picture = look.After(success: false).Face;
            // Stays as long as a rolled throw would: the roll, then 1.1 seconds.
            yield return Wait.Seconds(thrown.RollSeconds + StaySeconds);
            yield return Wait.Until(() => !IsHeld);
            _card.Active = false;
            yield break;
        }

        _spinning.NamePrefix = look.Face + "-";
        _spinning.Restart();
        yield return Wait.Seconds(thrown.RollSeconds);

        _spinning.Pause();
        _sign.Picture = look.After(thrown.Succeeded).Face;
        (_number.Text, _number.Active) = ($"{thrown.ShownFace}", thrown.Face > 0);
        _faces.Fall(thrown.ShownFace);
        (_second.Colour, _second.Active) = (thrown.Succeeded ? Skin.Good : Skin.Bad, true);
        _sign.Object.PunchScale(new(0.2f), 0.2f);
        yield return Wait.Seconds(StaySeconds);
        // A hold is looked at after the usual time, so it can lengthen the stay but not shorten
        // it.
        yield return Wait.Until(() => !IsHeld);
        _card.Active = false;
    }

    private IEnumerator<Wait> PlaySkill(Character user, Skill skill)
    {
        Write(skill.SkillName, user.CharacterName(1));
        // A throw that was cut short may have left the animation running on this sprite, where it
        // would replace the picture, and the second line hidden; both are set right here.
        _spinning.Pause();
        (_sign.Picture, _sign.Thing, _number.Active) = (skill.Image, skill.Name, false);
        (_second.Colour, _second.Active) = (Skin.SoftInk, true);
        yield return Wait.Seconds(NameSeconds);
        _card.Active = false;
    }

    private IEnumerator<Wait> PlayRemark(Character boss, string remark, string name, string warning, BossMoment moment)
    {
        var isEntrance = moment == BossMoment.Enter;
        // On entering, or without a remark, the name leads in the upper line; otherwise the remark
        // does and the name stands below as its speaker.
        if (isEntrance || remark.Length == 0)
            Write(name, remark, isEntrance ? BossNameSize : Skin.ButtonText, warning: warning);
        else
            Write(remark, name, warning: warning);
        _spinning.Pause();
        (_sign.Picture, _sign.Thing, _number.Active) = (boss.SpriteName, boss.Name, false);
        (_second.Colour, _second.Active) = (Skin.SoftInk, true);
        yield return Wait.Seconds(moment switch
        {
            BossMoment.Enter => BattleManager.SecondsToEnter,
            BossMoment.Fall => FarewellSeconds,
            _ => Math.Max(RemarkSeconds, boss is MonsterCharacter monster ? BattleManager.SecondsForHalf(monster) : 0), // it doesn't talk through the blows
        });
        _card.Active = false;
    }

    private static string NameOf(INamed? danger)
    {
        var blow = danger is Skill { Series: (var number, > 1 and var count) } ? $" {number}/{count}" : ""; // each wants a throw of its own
        return danger switch
        {
            Skill skill => skill.KnownName + blow,
            Condition condition => Texts.Current.Get(condition.ConditionNameKey),
            _ => "",
        };
    }

    // As wide as its words.
    private void Write(string first, string second, float firstSize = Skin.ButtonText, string title = "", bool hasFaces = false, string warning = "")
    {
        _faces.Active = hasFaces;
        (_title.Text, _warning.Text) = (title, warning);
        var (lineHeight, shift) = title.Length == 0 ? (LineHeight, 0) : (LineBelowTitle, ShiftBelowTitle);
        _first.FontSize = firstSize;
        (_first.Text, _second.Text) = (first, second);
        var warnings = warning.Length == 0 ? [] : warning.Split('\n');
        _warning.MaxLines = Math.Max(1, warnings.Length);
        var widths = new[] { _title, _first, _second }.Select(static line => line.Measure(line.PlainText));
        var words = widths.Concat(warnings.Select(_warning.Measure)).Max();
        // Warnings and faces share the strip added below the words, and warnings win: two lines
        // add 22, the faces alone 7.
        var room = warnings.Length == 0 && hasFaces ? FacesHeight : WarningHeight * warnings.Length;
        // With faces and words 70 wide the card is 46 + 92 + 12 = 150 wide, so left is -75 and the
        // words begin at -29.
        _card.Size = new(TextEdge + Math.Max(words, hasFaces ? FacesWidth : 0) + Margin, Height + room);
        var left = -_card.Size.X / 2;
        _sign.Position = _number.Position = new(left + 26, 0);
        // Heights count from the card's middle. A throw with a title has room 7 and a card 50
        // high: title at 16, first line at 5.75, second at -5.75, faces at -16.5. Extra room
        // pushes the words up by half of it; an empty second line lets the first move to the
        // middle of what is left.
        _title.Position = new(left + TextEdge, ((Height + room) / 2) - 9);
        _first.Position = new(left + TextEdge, ((second.Length == 0 ? 0 : lineHeight) + room) / 2 - shift);
        _second.Position = new(left + TextEdge, ((room - lineHeight) / 2) - shift - ((firstSize - Skin.ButtonText) / 3));
        _warning.Position = new(left + TextEdge, 10 + (WarningHeight * (_warning.MaxLines - 1) / 2) - ((Height + room) / 2));
        _faces.Position = new(left + TextEdge + (FacesWidth / 2), 8.5f - ((Height + room) / 2));
    }

    /// <summary>A monster that tries to resist.</summary>
    [Setup("battle-throw")]
    private static void ShowSample() => After(static foe => foe.ShowThrow("Body", foe.SavingThrow(AttributeRollType.Body, 2)));

    /// <summary>An enemy that does more than hit.</summary>
    [Setup("battle-enemy-skill")]
    private static void ShowSkillSample() => After(static foe =>
        BattleEvents.Current.SkillAnnounced.Tell(listener => listener(foe, GameLibrary.Instance.Skills[0])));

    private static void After(Action<MonsterCharacter> show)
    {
        Cheats.DisableEnemyAI = true;
        Setups.Open("battle");
        GameManager.Instance.DelayedAction(
            () =>
            {
                // An open menu makes IsTaken true, which would keep the sample off the strip.
                IBattleMenu.Current?.Close();
                BattleManager.Instance?.StopAll();
                show(MonsterManager.Current.GetAllMonsters(includingDead: false)[1]);
            },
            8f);
    }
}
