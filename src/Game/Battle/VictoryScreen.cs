/*
 * Shows what a victory brought: a title, experience, gold and diamonds, one of the items found,
 * furniture and a tune. ShowAsync triggers the Victory state, has SetScreen fill the window, and
 * waits until the state is neither Victory, Settings nor Popup. Close ends that wait by triggering
 * Back, once the timer that EachFrame advances has passed its limit. Wake has to build _window and
 * _rewards first, because the filling methods return early without them.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Counts up what the party has won. It hands nothing out.</summary>
public sealed class VictoryScreen : GameScreen, IVictoryScreen
{
    private const float Width = 300;
    private const float Height = 204;
    private const float ClosableSeconds = 1;
    private const float CountSeconds = 0.8f;
    private const float LineHeight = 13;
    /// <summary>
    /// With both experience and gold, the columns stand at -66 and 66; either one without the other
    /// moves to 0.
    /// </summary>
    private const float ColumnX = 66;

    private static readonly Vector2 ItemPlace = new(-96, -52);

    private WindowFrame? _window;
    private SceneObject? _rewards;
    private SimpleButton? _continue;
    private float _timerToClose;

    /// <summary>There are no advertisements to watch.</summary>
    public int BonusGoldFromAd => 0;

    public override void Wake()
    {
        _window = Add(new WindowFrame("Victory_Battle_Title", Width, Height));
        _window.Position = new(0, 18);
        _rewards = _window.Object.Add(new SceneObject("Rewards"));
        _continue = _window.Add(new SimpleButton("Alert_Ok", this, nameof(Close)) { Name = "Continue", Position = new(0, (-Height / 2) + 2) });
        _continue.ButtonSprite?.Depth = 5;
        _continue.Label?.Depth = 6;
    }

    public override void Activated()
    {
        base.Activated();
        // The same screen serves many victories, so the delay before closing starts anew with each
        // activation.
        _timerToClose = 0;
        ControllerSelector.Instance.WaitingReset = true;
    }

    public override void EachFrame() => _timerToClose += Clock.Current.GameDelta;

    /// <summary>Not at once: whoever still presses keys from the battle should see it. And only once: going back twice would leave the table.</summary>
    public override void Close()
    {
        // While settings or a popup lie over the screen the state isn't Victory, so Close does
        // nothing then and ShowAsync goes on waiting.
        if (!Active || _timerToClose <= ClosableSeconds || ScreenHelper.Instance.CurrentPanelState != PanelStates.Victory)
            return;
        // Cleared before the trigger, so that a second call stops at the first check above.
        Active = false;
        ScreenHelper.Instance.Trigger(PanelStates.Back);
    }

    /// <summary>
    /// As an iterator, this does nothing until its routine takes the first step.
    /// </summary>
    public IEnumerator<Wait> ShowAsync(Victory victory)
    {
        ScreenHelper.Instance.Trigger(PanelStates.Victory);
        SetScreen(victory);
        // The settings can be opened meanwhile.
        yield return Wait.Until(static () => ScreenHelper.Instance.CurrentPanelState is not (PanelStates.Victory or PanelStates.Settings or PanelStates.Popup));
        // Also hides the screen when something other than Close changed the state.
        Active = false;
    }

    private void SetScreen(Victory victory)
    {
        Active = true;
        if (_window is not { } window || _rewards is not { } rewards)
            return;
        // The first match wins: a quest or secret encounter keeps its own title even in the boss
        // room of a daily dungeon, while a treasure found there gets the dungeon's title.
        window.Title.Text = Texts.Current.Get(victory switch
        {
            { Type: VictoryType.Quest } => "Victory_Quest_Title",
            { Type: VictoryType.SecretEncounter } => "Victory_SecretEncounter_Title",
            _ when GameManager.Instance.CurrentPlace is { IsDailyDungeonBossRoom: true } => "Place_DailyDungeon_Completed",
            { Type: VictoryType.Treasure } => "Victory_Treasure_Title",
            _ => "Victory_Battle_Title",
        });
        window.Activated(); // the ribbon fits the title
        window.Scale = new(0.8f);
        window.Object.ScaleTo(Vector2.One, 0.25f, Ease.BackOut, realTime: true);
        // Without this the rewards of the previous victory would stay beneath the new ones.
        rewards.DestroyAllChildren();
        var hasGold = victory.Gold > 0;
        // 204 / 2 - 34 = 68, measured from the window's middle.
        var top = (Height / 2) - 34;
        AddResource("stat_special", victory.Experience, "Victory_XpForParty", victory.ExperienceBonuses, new(hasGold ? -ColumnX : 0, top));
        AddResource("icon_gold", victory.Gold, "Victory_GoldForParty", victory.GoldBonuses, new(victory.Experience > 0 ? ColumnX : 0, top));
        if (victory.Diamonds > 0)
            AddText(Texts.Current.Get("Diamond_Reward", Texts.DefaultSheet, victory.Diamonds), Skin.HeadingText, new(victory.Experience > 0 ? ColumnX : 0, top - 52), 124);
        AddItem(victory);
        PlayVictoryMusic(victory.Jingle);
    }

    // A large number that counts up, with where it comes from below.
    private void AddResource(string picture, int amount, string key, IReadOnlyList<Victory.Bonus> bonuses, Vector2 place)
    {
        if (amount < 1 || _rewards is not { } rewards)
            return;
        rewards.Add(new Sprite(picture, new Vector2(22)) { Position = place + new Vector2(0, 1) });
        // Starts empty; the tween below writes the number into it.
        var total = AddText("", Skin.HeadingText, place - new Vector2(0, 18), 124);
        // The cast cuts off fractions: of 250, a share of 0.5 shows 125 and 0.999 shows 249, so
        // the full amount needs a share of 1.
        Scene.Current.Tweens.Start(total, CountSeconds, share => total.Text = Texts.Current.Get(key, Texts.DefaultSheet, Helper.NumberToHuman((int)(amount * share))), Ease.CubicOut, realTime: true);
        // Counts the bonuses shown, not those read, so one of 0 leaves no gap. The first stands 32
        // below the place, the second 45.
        var line = 0;
        foreach (var bonus in bonuses)
        {
            if (bonus.Value > 0)
                AddText(Texts.Current.Get(bonus.TranslationKey, Texts.DefaultSheet, $"+{bonus.Value}"), Skin.SmallText, place - new Vector2(0, 32 + (line++ * LineHeight)), 124).Colour = Skin.Good;
        }
    }

    /// <summary>
    /// One item stands for the whole find. False sorts before true and the sort is stable, so it is
    /// the first that isn't legendary; a legendary one appears when there is nothing else.
    /// </summary>
    private void AddItem(Victory victory)
    {
        if (_rewards is not { } rewards)
            return;
        rewards.Add(Skin.Frame(Skin.Inset, Width - 44, 52)).Position = ItemPlace with { X = 0 };
        // The best find comes last, like a surprise.
        var item = victory.Items.OrderBy(static found => found.IsLegendary).FirstOrDefault();
        // Nothing was found: the furniture takes the item's place, or a text says that there is
        // nothing.
        if (item is null)
        {
            AddText(victory.Furniture.Length > 0 ? victory.Furniture : Texts.Current.Get("Victory_NoItemsFound"), Skin.BodyText, ItemPlace with { X = 0 }, 240);
            return;
        }

        rewards.Add(new IconWithCount(item.SpriteName, item.Name) { Position = ItemPlace });
        // The number is the length of the whole list; a single item gets none.
        var more = victory.Items.Count > 1 ? $" x{victory.Items.Count}" : "";
        var name = AddText(item.ItemName(1) + more, Skin.HeadingText, ItemPlace + new Vector2(28, 12), 180);
        var text = AddText(item.Description ?? item.UseDescription, Skin.SmallText, ItemPlace + new Vector2(28, -7), 180);
        // Pivots at the left edge make both texts begin at x = -96 + 28 = -68, whatever their
        // width.
        name.Pivot = text.Pivot = new(0, 0.5f);
        // Has to follow AddText, which sets a height for the text size; the description gets 24
        // instead.
        text.Size = new(180, 24);
        if (victory.Furniture.Length > 0)
            AddText(victory.Furniture, Skin.BodyText, ItemPlace with { X = 0, Y = ItemPlace.Y - 32 }, 240);
    }

    private Label AddText(string text, float size, Vector2 place, float width)
    {
        var label = Skin.Literal(text, size);
        (label.Position, label.Size, label.Fit, label.Depth) = (place, new(width, 0), TextFit.Shrink, 2);
        // Callers that need another height set Size again on the returned label.
        label.Size = new(width, size * 1.5f);
        _rewards?.Add(label);
        return label;
    }

    private static void PlayVictoryMusic(VictoryJingle jingle)
    {
        switch (jingle)
        {
            case VictoryJingle.None:
                break;
            case VictoryJingle.Treasure:
                MediaLibrary.PlayAudio("chest-secret");
                break;
            default:
                // Battle and any value without a case of its own end up with the easy tune. It
                // plays once.
                MediaLibrary.PlayMusic(jingle switch { VictoryJingle.Boss => "music-victory-boss", VictoryJingle.Quest => "music-victory-quest", _ => "music-victory-easy" }, loop: false);
                break;
        }
    }
}
