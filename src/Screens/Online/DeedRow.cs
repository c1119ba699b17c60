/*
 * Lays out one row of the deeds window and fills it with either a daily task or an achievement.
 * The constructor creates the parts once, with their places and depths; the Show methods then only
 * change texts, pictures, places and visibility, so a row can be filled again. Both overloads use
 * ShowProgress for the bar and its count. The row handles no clicks itself: DailyChallengeScreen
 * attaches them to the two public buttons.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A task or an achievement: what to do, how far it is, and what it brings.</summary>
public sealed class DeedRow : Component
{
    public static readonly Vector2 Size = new(372, 40);

    private const float PictureX = -164;
    private const float TextX = -142;
    private const float TextWidth = 210;
    private const float RewardX = 122;
    private const float RerollX = 166;
    private const float RewardBesideReroll = 108;

    private readonly Sprite _face = Skin.Frame(Skin.Row, Size.X, Size.Y);
    private readonly Sprite _picture = new("", new Vector2(28)) { Name = "Picture", Position = new(PictureX, 0), Depth = 1 };
    private readonly Line _title = new() { Name = "Title", Pivot = new(0, 0.5f), Position = new(TextX, 10), Size = new(TextWidth, 14), Depth = 1 };
    private readonly Line _details = new()
    {
        Name = "Details", FontSize = Skin.SmallText, Colour = Skin.SoftInk,
        Pivot = new(0, 0.5f), Position = new(TextX, -2), Size = new(TextWidth, 12), Depth = 1,
    };
    /// <summary>
    /// Placed by its centre: half its width of 150 is added so that it starts at TextX, in line
    /// with the texts. The count follows at 156, 6 past its end.
    /// </summary>
    private readonly ProgressBar _bar = new(new(150, 6), Skin.BarBack, Bar.Experience) { Name = "Progress", Position = new(TextX + 75, -13) };
    private readonly Line _count = new() { Name = "Count", FontSize = Skin.SmallText, Pivot = new(0, 0.5f), Position = new(TextX + 156, -13), Depth = 1 };
    private readonly Line _reward = new() { Name = "Reward", FontSize = Skin.HeadingText, Position = new(RewardX, 0), Size = new(92, 16), Depth = 2 };
    private readonly Sprite _tick = new("icon_symbol_tick", new Vector2(20)) { Name = "Done", Position = new(RewardX + 36, 0), Depth = 2 };

    public DeedRow()
    {
        Object.Attach(_face);
        Object.Attach(new HitBox());
        Button = Add(new SimpleButton("DailyChallenge_Claim") { Name = "Claim", Size = new(84, 26), Position = new(RewardX + 14, 0) });
        // Lifts the button and what belongs to it over the row's other parts, whose depths go up
        // to 2.
        WidgetTools.RaiseDepths(Button.Object, 3);
        // The next task moves up to where a reward was taken.
        RerollButton = Add(new SimpleButton("") { Name = "Reroll", Look = ButtonLook.Brown, Size = new(26, 26), Position = new(RerollX, 0), NeedsCalm = true });
        RerollButton.Add(new Sprite("dice", new Vector2(17)) { Name = "Sign", Position = new(0, 1) });
        RerollButton.Object.Attach(new Hint(static () => ("", Texts.Current.Get("DailyChallenge_Reroll"))));
        WidgetTools.RaiseDepths(RerollButton.Object, 3);
        // The cast gives the list a type; a bare collection expression has none that foreach could
        // use.
        foreach (var part in (Component[])[_picture, _title, _details, _bar, _count, _reward, _tick])
            Add(part);
    }

    public SimpleButton Button { get; }

    /// <summary>Another task instead.</summary>
    public SimpleButton RerollButton { get; }

    public void Show(SaveData.DailyChallenge challenge)
    {
        _picture.Picture = PictureOf(challenge);
        _title.Text = TaskOf(challenge);
        var item = SaveManager.StringToItem(challenge.RewardItem, out var count);
        // Whether the reward can be taken, which is not the same as being done. A task that is
        // done but can't be claimed yet shows the waiting text, keeps its reward line and gets no
        // claim button.
        var isDone = DailyChallengeService.CanClaim(challenge);
        _details.Text = !isDone && DailyChallengeService.IsDone(challenge) ? Texts.Current.Get("DailyChallenge_Item_Waits")
            : item is not null ? Texts.Current.Get("DailyChallenge_Item", parameters: item.ItemName(count))
            : challenge.SeasonalEvent is { Length: > 0 } ? Texts.Current.Get("DailyChallenge_Season")
            : "";
        // Without a second line the title moves down from 10 to 5, nearer to the middle of the
        // row.
        _title.Position = new(TextX, _details.Text.Length > 0 ? 10 : 5);
        var reward = $"[icon_diamond] {challenge.RewardGems}";
        ShowProgress(challenge.CompletedSoFar, challenge.TotalRequired);
        Button.Active = isDone;
        Button.Text = $"{Texts.Current.Get("DailyChallenge_Claim")} {reward}";
        RerollButton.Active = DailyChallengeService.CanReroll(challenge);
        _reward.Active = !isDone;
        // Beside the exchange button the reward stands at 108 instead of 122 to leave it room, so
        // that button's state has to be set before this.
        _reward.Position = new(RerollButton.Active ? RewardBesideReroll : RewardX, 0);
        _reward.Text = challenge.RewardGold > 0 ? $"{reward}  [icon_gold] {Helper.NumberToHuman(challenge.RewardGold)}" : reward;
        _tick.Active = false;
    }

    public void Show(Achievement achievement)
    {
        var progress = AchievementService.ProgressOf(achievement.Id);
        var isDone = progress >= achievement.Target;
        _picture.Picture = "ngtrophy";
        _picture.Alpha = isDone ? 1 : 0.4f;
        _title.Text = Texts.Current.Get($"Achievement_{achievement.Id}");
        _details.Text = Texts.Current.Get($"Achievement_{achievement.Id}_Details", parameters: Helper.NumberToHuman(achievement.Target));
        ShowProgress(progress, achievement.Target);
        // Has to follow ShowProgress, which switches both on. A target of 1 has no steps in
        // between to show, and a finished achievement has the tick instead.
        _bar.Active = _count.Active = !isDone && achievement.Target > 1;
        Button.Active = RerollButton.Active = false;
        _reward.Active = true;
        _reward.Text = $"[icon_diamond] {achievement.Diamonds}";
        _tick.Active = isDone;
    }

    /// <summary>
    /// Tries the most special text first. For KillMonster with the target Boar that is
    /// DailyChallenge_KillMonsterBoar, taken whole if it exists; without a target the type's key
    /// alone is looked up. Otherwise the name of a class goes into the type's general sentence,
    /// while that of a monster or an item stands before it as a label. A target found nowhere is
    /// its own label.
    /// </summary>
    public static string TaskOf(SaveData.DailyChallenge challenge)
    {
        var (key, target, total) = ($"DailyChallenge_{challenge.Type}", challenge.ChallengeTarget ?? "", challenge.TotalRequired);
        if (Texts.Current.Has(key + target))
            return Texts.Current.Get(key + target, Texts.DefaultSheet, total);
        var library = GameLibrary.Instance;
        if (library.PlayerClasses.Find(known => known.ClassName == target) is { } type)
            return Texts.Current.Get(key, Texts.DefaultSheet, total, type.TranslatedClassName);
        // "Boars: Beat 10 monsters." Few have a line of their own.
        var name = library.FindMonster(target)?.CharacterName(total) ?? library.FindItem(target)?.ItemName(total) ?? target;
        return Helper.Labelled(name, Texts.Current.Get(key, Texts.DefaultSheet, total));
    }

    /// <summary>
    /// The type decides first. The target matters only for types not named here, and a target not
    /// named either gets the last picture, so a new kind of task still has one.
    /// </summary>
    private static string PictureOf(SaveData.DailyChallenge challenge) => challenge.Type switch
    {
        SaveData.DailyChallenge.ChallengeType.KillMonster => "battle_actions_attack",
        SaveData.DailyChallenge.ChallengeType.CollectGold => "icon_gold",
        SaveData.DailyChallenge.ChallengeType.UseConsumable => "battle_actions_consumables",
        SaveData.DailyChallenge.ChallengeType.QuickBattle => "master_battle",
        SaveData.DailyChallenge.ChallengeType.KillingClass => "icon_critical",
        SaveData.DailyChallenge.ChallengeType.SavingRoll => "dice",
        SaveData.DailyChallenge.ChallengeType.OutOfMana => "icon_energy",
        SaveData.DailyChallenge.ChallengeType.KillingConsumable => "item-bomb",
        SaveData.DailyChallenge.ChallengeType.Craft => "master_crafting",
        _ => challenge.ChallengeTarget switch
        {
            SpecialDailyChallengeTargetIds.SplitMonster => "skill-drop-leaf",
            SpecialDailyChallengeTargetIds.SurviveVolatileSkill => "skill-fireball-stone",
            SpecialDailyChallengeTargetIds.KillCookiesBeforeRegeneration => "skill-heal-ember",
            _ => "condition_taunt",
        },
    };

    private void ShowProgress(int progress, int target)
    {
        _bar.Active = _count.Active = true;
        // The cast keeps the fraction: 3 of 10 gives 0.3, where whole numbers would give 0.
        _bar.Value = (float)progress / target;
        _count.Text = $"{Helper.NumberToHuman(progress)} / {Helper.NumberToHuman(target)}";
    }
}
