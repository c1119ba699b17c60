/*
 * Builds and fills the two cards beside the table, the browsed monster on the left and the coming
 * battle on the right, and the hint between them. BuildKindCard and BuildBattleCard create the
 * parts once; UpdateStats then refreshes them and needs both to have run. It arranges the
 * monsters, shows the kind, rates the battle and writes the hint last. The rating is kept in
 * fields: TweenBar stores the bar's goal in _difficulty, from which ShowDifficulty picks the
 * outlook. The quest label also serves as a flag for its own hint.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// What the two cards beside the table show.
public sealed partial class BattleScreen
{
    private const float CardWidth = 152;
    private const float CardHeight = 190;
    private const float CardX = 218;
    private const float CardY = 25;
    private const float PictureHeight = 74;
    private const float BarSeconds = 0.2f;
    /// <summary>
    /// The widest the hint may get on one line. The cards' inner edges lie at 218 - 152 / 2 = 142
    /// on either side, which makes a gap of 284 and leaves 11 free at each end.
    /// </summary>
    private const float BetweenCards = 262;

    private const float EasiestShown = 0.02f;
    /// <summary>
    /// The bar stays between these two, so it never aims at quite empty or quite full. This upper
    /// end is also the first case of the outlook.
    /// </summary>
    private const float HardestShown = 0.98f;
    private const float Even = 0.5f; // both sides are as strong
    private const float Risky = 0.2f; // where one blow fells anybody, every fourth such fight is lost from here on, and hardly any below
    private const float Overwhelming = 5; // of the exact difficulty: four of five such fights are lost; the bar has been full from 2 on

    private static readonly Vector2 EmptyTable = new(0, 26);
    private static readonly Vector2 BelowMonsters = new(0, -44);
    private static readonly Vector2 MonsterPlace = new(0, -26);
    private static readonly Vector2 BarSize = new(100, 9);
    private static readonly Colour Green = new(0, 1, 0);
    private static readonly Colour Yellow = new(1, 235 / 255f, 4 / 255f);
    private static readonly Colour Red = new(0.84f, 0.16f, 0.10f);

    private readonly Line _monsterName = new() { FontSize = Skin.HeadingText, Position = new(0, 70), Size = new(CardWidth - 30, 14), Depth = 2 };
    private readonly Line _monsterLevel = new() { Position = new(0, 56), Size = new(CardWidth - 30, 14), Depth = 2 };
    /// <summary>
    /// The pivot is at the feet, so a picture that is scaled down still stands on the same ground.
    /// </summary>
    private readonly Sprite _monsterSprite = new() { Name = "Monster", Pivot = new(0.5f, 0) };
    private readonly Line _questLabel = new() { FontSize = Skin.SmallText, Position = new(0, -34), Size = new(CardWidth - 30, 14), Depth = 2 };
    private readonly Line _addRewards = new() { Position = new(0, -46), Size = new(CardWidth - 24, 14), Depth = 2 };
    private readonly Line _currentRewards = new()
    {
        FontSize = Skin.HeadingText, MaxLines = 0, Position = new(0, -27), Size = new(CardWidth - 24, 46), Depth = 2,
    };
    private readonly Line _outlook = new() { Name = "Outlook", Position = new(0, 5), Size = new(CardWidth - 24, 14), Depth = 2 };
    private readonly Label _tableHint = new("CreateBattle_Empty") { Name = "TableHint" };
    private readonly Sprite _hintPlate = Skin.Frame(Skin.DarkPanel, 0, 0);
    private readonly KeyTag _removeKey = new();
    private readonly KeyTag _startKey = new();
    private readonly List<SimpleButton> _arrows = [];
    private readonly SimpleButton _lookUp = new();
    private SimpleButton? _addMonsterButton;
    private SimpleButton? _startBattleBtn;
    private ProgressBar? _difficultyBar;
    /// <summary>
    /// Where the bar is heading, not what it shows: while it moves, its own value lags behind.
    /// </summary>
    private float _difficulty;
    private Outlook _expected;
    /// <summary>
    /// What the table earns as it stands; taken off the amount with one more monster, it gives the
    /// gain shown on the left card.
    /// </summary>
    private int _difficultyDiamonds;

    // Their names stand in the keys of the texts.
    private enum Outlook
    {
        NobodyFalls,
        SomebodyMayFall,
        MayBeLost,
        WillBeLost,
    }

    /// <summary>Shows the browsed monster, and what the battle would be like.</summary>
    public void UpdateStats()
    {
        // Places come before depths, and both before the figures, which are counted from the same
        // formation.
        Formation.UpdateAllPositions(sort: true);
        Formation.UpdateDepths();
        ShowKind();
        // Found once for both uses: the number sways the outlook, and the list names the members
        // in the hint.
        var endangered = BattleDifficulty.EndangeredMembers();
        ShowDifficulty(endangered.Count);
        _addMonsterButton?.IsEnabled = CanAdd;
        _startBattleBtn?.IsEnabled = CanStart;
        // With no monster on the table this is null, and the start button has no neighbour on the
        // left.
        FocusWay.From(_startBattleBtn!).Left = MonsterButtons.LastOrDefault(); // the screen is built
        ShowHint(endangered);
    }

    private void ShowHint(List<PlayerCharacter> endangered)
    {
        // The key is set first, because the warning below is put in front of the text that the key
        // yields.
        var isEmpty = Formation.MonstersAlive == 0;
        (_tableHint.Key, _tableHint.Position, _tableHint.FontSize) = isEmpty
            ? ("CreateBattle_Empty", EmptyTable, Skin.BodyText)
            : ("CreateBattle_Remove", BelowMonsters, Skin.SmallText);
        // The bar compares both sides as a whole; a single blow may still be too much for the weak and the wounded.
        if (endangered.Count > 0)
            _tableHint.Text = $"[FBB060][icon_threat] {CharacterHUD.WarningOf(endangered)}[-]\n{_tableHint.Text}";
        // Longer words take another line rather than smaller letters.
        _tableHint.Fit = TextFit.Free;
        // The width has to be measured while the fit is Free. An earlier call may have left
        // GrowHeight, which is why Free is set again each time.
        if (_tableHint.PrintedSize.X > BetweenCards)
            (_tableHint.Fit, _tableHint.Size) = (TextFit.GrowHeight, new(BetweenCards, 0));
        (_hintPlate.Size, _hintPlate.Position) = (_tableHint.PrintedSize + new Vector2(14, 6), _tableHint.Position);
        // Sits at the lower right corner of the plate, so it must come after the plate has its
        // size. A plate of 200 by 30 puts it at (100 + 13, -15 - 2) = (113, -17). An empty table
        // has nobody to send home and passes no key.
        _removeKey.Show(isEmpty ? "" : InputEvents.Action3, _hintPlate.Size * new Vector2(0.5f, -0.5f) + new Vector2(13, -2));
    }

    private void BuildKindCard()
    {
        var card = Add(new WindowFrame("", CardWidth, CardHeight) { Name = "Kind", Position = new(-CardX, CardY) });
        card.Add(_monsterName);
        card.Add(_monsterLevel);
        card.Add(_monsterSprite);
        // The button is attached to the picture's own object, so a press on the monster itself
        // opens the manual.
        _monsterSprite.Object.Attach(_lookUp).SetClickDelegate(nameof(ShowMonsterManual), this);
        card.Add(_questLabel);
        _questLabel.Object.Attach(new HitBox());
        // The method is handed over, not its result, so the hint can follow the quest without
        // being built again.
        _questLabel.Object.Attach(new Hint(WhatQuestWants));
        card.Add(_addRewards);
        _arrows.Add(Arrow(card, "Previous", -1, nameof(PreviousMonster)));
        _arrows.Add(Arrow(card, "Next", 1, nameof(NextMonster)));
        _addMonsterButton = card.Add(new SimpleButton("CreateBattle_Add", this, nameof(AddMonster))
        {
            Name = "Add", Look = ButtonLook.Blue, Position = new(0, -70),
        });
        ShowKey(_addMonsterButton, new(), InputEvents.Action2);
    }

    private void BuildBattleCard()
    {
        var card = Add(new WindowFrame("Bubbles_Dm_Menu_Item_Fight", CardWidth, CardHeight, this, nameof(Close))
        {
            Name = "Battle", Position = new(CardX, CardY),
        });
        card.Add(new Sprite("dmg-skull_idle01") { Name = "Skull", Position = new(0, 49) });
        _difficultyBar = card.Add(new ProgressBar(BarSize, Skin.BarBack, "ui-bar-plain") { Name = "Difficulty", Position = new(0, 20) });
        card.Add(_outlook);
        card.Add(_currentRewards);
        _startBattleBtn = card.Add(new SimpleButton("Bubbles_Dm_Menu_Item_Fight", this, nameof(StartBattle)) { Name = "Start", Position = new(0, -68) });
        // This tag is kept in a field because EachFrame hides it while the focus is on a monster;
        // the one for adding needs no such switch.
        ShowKey(_startBattleBtn, _startKey, InputEvents.Confirm);
        // One step below the words, or the plate would cover them.
        Add(_hintPlate).Depth = _tableHint.Depth - 1;
        _hintPlate.Add(_removeKey);
        Add(_tableHint.OnPicture());
    }

    // Longer words may stand above it.
    private static void ShowKey(SimpleButton button, KeyTag key, string evt) =>
        button.Add(key).Show(evt, (button.Size * new Vector2(0.5f, -0.5f)) + new Vector2(2, -6));

    /// <summary>
    /// An empty label means that the shown kind isn't wanted, and then the hint is empty too, even
    /// if a quest is running.
    /// </summary>
    private (string Title, string Text) WhatQuestWants() =>
        _questLabel.Text.Length > 0 && QuestBook.Current.CurrentQuest is { } quest && quest.Kind.TaskOf(quest) is { } task
            ? (quest.QuestName, Markup.Strip(QuestScreen.TextOf(quest, task)))
            : ("", "");

    /// <summary>
    /// The side is -1 or 1 and settles three things at once: 1 gives x = 56, the TabRight key and a
    /// marker turned by 90; -1 gives the opposite of each.
    /// </summary>
    private SimpleButton Arrow(WindowFrame card, string name, int side, string method)
    {
        var arrow = card.Add(new SimpleButton("", this, method) { Name = name, Look = ButtonLook.Brown, Size = new(22, 26), Position = new(side * 56, 4) });
        arrow.Add(new KeyTag()).Show(side < 0 ? InputEvents.TabLeft : InputEvents.TabRight);
        arrow.Add(new Sprite("battle_marker", new Vector2(11)) { Name = "Arrow", Depth = 1, Position = new(0, 1) }).Object.Rotation = side * 90;
        return arrow;
    }

    /// <summary>
    /// Without a browsed monster the card keeps what it showed before.
    /// </summary>
    private void ShowKind()
    {
        if (ShownMonster is not { } kind)
            return;
        _lookUp.IsEnabled = MonsterManual.Current is { Unlocked: true };
        // With a single kind there is nothing to browse to, so both arrows go.
        foreach (var arrow in _arrows)
            arrow.Active = _placeMonstersReference.Count > 1;
        _monsterName.Text = kind.CharacterName(1);
        var texts = Texts.Current;
        _monsterLevel.Text = texts.Get("Character_Level_Short", parameters: kind.GetMonsterLevel())
            + " · " + texts.Get("MonsterManual_Size", Texts.DefaultSheet, kind.MonsterTypeLocalized, kind.Size);
        (_monsterSprite.Picture, _monsterSprite.Thing) = ($"{kind.SpriteName}-idle-1", kind.Name);
        var size = _monsterSprite.NaturalSize;
        // Shrinks to fit 74 in height and 78 in width but never enlarges. A picture 100 wide and
        // 148 high gets the smaller of 74 / 148 = 0.5 and 0.78, so 0.5. A height of zero would
        // mean a division by zero and gets 1.
        _monsterSprite.Scale = new(size.Y > 0 ? Math.Min(1, Math.Min(PictureHeight / size.Y, 78 / size.X)) : 1);
        _monsterSprite.Position = MonsterPlace + kind.BattleScreenOffset;
        // Emptied before the way out below, so that the words for the last kind don't stay and its
        // hint goes as well.
        _questLabel.Text = "";
        if (!IsWantedByQuest(kind) || QuestBook.Current.CurrentQuest is not { } quest)
            return;
        _questLabel.Text = texts.Get("CreateBattle_ForQuest", Texts.DefaultSheet, quest.CurrentHowMany, quest.HowMany);
        // The chance is added when the quest doesn't ask for the kind itself and the place is no
        // dungeon; having no current place counts as no dungeon. A chance of 0.25 is written as 25
        // percent, without decimals.
        if (!quest.Wants(kind) && Journey.Current.CurrentPlace is not { IsDungeon: true }) // only some of them carry it
            _questLabel.Text += $" · {texts.Language.Percent($"{100 * BattleManager.QuestItemChance:0}")}";
    }

    private void ShowDifficulty(int endangered)
    {
        var monsters = Formation.GetAllMonsters(includingDead: false);
        var party = BattleDifficulty.GetPartyPowerLevel();
        var power = BattleDifficulty.GetMonsterPowerLevel();
        var exact = BattleDifficulty.GetBattleDifficultyUnclamped(power, party);
        _difficultyDiamonds = DiamondsFor(exact);
        var (xp, gold) = monsters.Count == 0 ? (0, 0) : CountGoldAndExp(monsters);
        _currentRewards.Text = RewardText(xp, gold, _difficultyDiamonds, "\n", "");
        // Must come before the outlook, which reads the _difficulty that is set in here.
        TweenBar(Math.Clamp(BattleDifficulty.GetBattleDifficulty(clamped: true), EasiestShown, HardestShown));
        // The first case that fits wins. With five alive, a bar at 0.3 means MayBeLost if all five
        // are endangered, SomebodyMayFall if two are, NobodyFalls if none is. At 0.6 with none
        // endangered it is SomebodyMayFall. A full bar can't tell how far beyond it the battle
        // lies, so there the exact difficulty decides: 3 gives MayBeLost, 5 WillBeLost.
        _expected = _difficulty switch
        {
            >= HardestShown => exact >= Overwhelming ? Outlook.WillBeLost : Outlook.MayBeLost,
            >= Risky when endangered == Party.Current.PlayersAlive() => Outlook.MayBeLost,
            < Even when endangered == 0 => Outlook.NobodyFalls,
            _ => Outlook.SomebodyMayFall,
        };
        _outlook.Text = monsters.Count == 0 ? "" : Texts.Current.Get($"CreateBattle_Outlook_{_expected}");

        _addRewards.Text = "";
        // An index outside the list gives null, and the line for added rewards stays empty.
        if (_placeMonstersTempInitialized.ElementAtOrDefault(_monsterIndex) is not { } next)
            return;
        var powerWith = power + next.PowerLevel;
        NextDifficulty = BattleDifficulty.GetBattleDifficulty(powerWith, party, monsters.Count + 1);
        // The bar's background tells how hard it would be with one more, its foreground how hard
        // it is now. This is set even when no more can be added.
        _difficultyBar?.Background.Colour = ColourOf(NextDifficulty);
        if (!CanAdd)
            return;
        // Counts the whole battle again with the next one in it and shows the difference: 55 after
        // 40 is written as 15 more.
        var (xpWith, goldWith) = CountGoldAndExp([.. monsters, next]);
        var diamonds = DiamondsFor(BattleDifficulty.GetBattleDifficultyUnclamped(powerWith, party)) - _difficultyDiamonds;
        _addRewards.Text = RewardText(xpWith - xp, goldWith - gold, diamonds, "  ", "+");
    }

    private static string RewardText(int xp, int gold, int diamonds, string gap, string sign)
    {
        // The sign goes before each amount and the gap between them, so one method serves both the
        // total and the gain.
        var text = $"{sign}{Texts.Current.Get("CreateBattle_XP", Texts.DefaultSheet, xp)}{gap}{sign}[shop_currency_gold_small]{Helper.NumberToHuman(gold)}";
        // Diamonds are left out at zero, and also when the difference is negative.
        return diamonds > 0 ? $"{text}{gap}{sign}[shop_currency_diamond_small]{diamonds}" : text;
    }

    private static int DiamondsFor(float difficulty) => IBattleDiamonds.Current?.GetDiamondsForBattle(difficulty) ?? 0;

    private void TweenBar(float difficulty)
    {
        if (_difficultyBar is not { } bar)
            return;
        // Starts from what the bar shows now, so a change in the middle of a movement goes on from
        // there without a jump.
        var from = bar.Value;
        _difficulty = difficulty;
        // Otherwise the old movement would go on writing the same value against the new one.
        Scene.Current.Tweens.StopAll(bar);
        // From 0.2 to 0.6, a share of one half gives 0.2 + 0.4 * 0.5 = 0.4.
        Scene.Current.Tweens.Start(bar, BarSeconds, share => bar.Value = from + ((difficulty - from) * share), Ease.Spring, realTime: true);
        // The colour changes at once to that of the goal and doesn't follow the movement.
        bar.Foreground.Colour = ColourOf(difficulty);
    }

    /// <summary>
    /// Two stretches that meet at yellow: 0.25 is halfway from green to yellow, 0.5 is yellow, and
    /// 0.75 is (0.75 - 0.5) / 0.5, halfway from yellow to red.
    /// </summary>
    private static Colour ColourOf(float difficulty) => difficulty <= Even
        ? Colour.Lerp(Green, Yellow, difficulty / Even)
        : Colour.Lerp(Yellow, Red, (difficulty - Even) / (1 - Even));
}
