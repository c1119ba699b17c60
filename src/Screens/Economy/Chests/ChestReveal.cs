/*
 * Plays the opening of a chest and then shows its rewards one after another. Activated fills in
 * the first thing, hides it and runs OpenChest; Next moves _index on and runs Swap for each
 * further thing. Both routines end in Settle, which sets the finished picture, and Rushed reaches
 * the same picture by stopping the routine early. _moving holds the last routine started, so that
 * keys, clicks, Next and Close can tell whether there is a movement to cut short. Skip removes the
 * screen and reports the number of rewards to the caller.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// A chest trembles, flies open, and what was in it rises, the rarest first. It belongs to the party already: any key or click jumps to
/// the end of the movement, and the rest can be skipped.
/// </summary>
public sealed class ChestReveal : GameScreen
{
    private const int Depth = 70;
    private const float ShakeSeconds = 0.35f;
    private const float PauseSeconds = 0.12f;
    private const float RiseSeconds = 0.35f;
    private const float RayAlpha = 0.85f;
    private const int Knocks = 3; // of something special; anything else knocks once
    private const float CardSeconds = 0.15f;
    private const float SwapSeconds = 0.25f;
    private const float ThingSide = 84;
    private const string Watch = "pocketwatch";
    private const float OpenScale = 1.3f;
    private const float ClosedScale = 2.1f; // another picture, and a smaller one
    private const float RayDegreesPerSecond = -4;

    private static readonly Vector2 ChestPlace = new(0, -24);
    private static readonly Vector2 InChest = new(0, 0);
    private static readonly Vector2 ThingPlace = new(0, 74);
    private static readonly Vector2 CardSize = new(290, 62);
    private static readonly Vector2 ActionSize = new(112, 30);

    /// <summary>
    /// Equal rewards share one entry with their count, so this can be shorter than the number that
    /// _ended is told.
    /// </summary>
    private readonly List<(WeightedRandomItem Reward, int Count)> _things;
    private readonly Action<int> _ended;
    private readonly int _rewards;
    private readonly string _look;
    private readonly Sprite _rays = new("rays-light") { Name = "Rays", Position = new(0, 20), Scale = new(1.35f), Depth = -50, Alpha = 0 };
    private readonly Sprite _chest = new() { Name = "Chest", Position = ChestPlace, Depth = 1 };
    private readonly Sprite _thing = new() { Name = "Thing", Depth = 3 };
    private readonly Sprite _onWatch = new("", new(40)) { Name = "On the watch", Position = new(0, -7), Depth = 3 };
    private readonly Sprite _ribbon = Skin.Frame(Skin.Ribbon, 224, 30);
    private readonly Label _cheer =
        new Line("Gacha_Chest_PopupText") { FontSize = Skin.TitleText, Position = new(0, 2.5f), Size = new(172, 20), Depth = 5 }.OnPicture();
    private readonly Sprite _card = Skin.Frame(Skin.Page, CardSize.X, CardSize.Y);
    private readonly Line _name = new() { Name = "Name", FontSize = Skin.HeadingText, Position = new(0, 18), Size = new(CardSize.X - 24, 14), Depth = 6 };
    private readonly Line _effect = new()
    {
        Name = "Effect", MaxLines = 2, Colour = Skin.Good,
        Position = new(0, 3), Size = new(CardSize.X - 24, 19), Depth = 6,
    };
    private readonly Line _description = new()
    {
        Name = "Description", FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.SoftInk,
        Position = new(0, -14), Size = new(CardSize.X - 24, 20), Depth = 6,
    };
    private readonly List<Sprite> _sparks = [];
    private readonly SimpleButton _next;
    private readonly SimpleButton _skip;
    private Routine? _moving;
    private int _index;

    /// <summary>
    /// Needs at least one reward, since showing and opening both read the first of _things.
    /// </summary>
    private ChestReveal(bool isPremium, List<WeightedRandomItem> rewards, Action<int> ended)
    {
        _look = isPremium ? "-diamond" : "";
        (_rewards, _ended) = (rewards.Count, ended);
        // Lowest Commonness first. Two equal swords and a potion become the entries (sword, 2) and
        // (potion, 1), while _rewards stays 3. A present is kept apart from the same thing that is
        // none.
        var alike = rewards.GroupBy(static reward => (reward.Thing, reward.IsPresent)).OrderBy(static same => same.First().Commonness);
        _things = [.. alike.Select(static same => (same.First(), same.Count()))];
        _next = new("Gacha_chest_Next", this, nameof(Next)) { Size = ActionSize };
        _skip = new("Gacha_Chest_Skip", this, nameof(Skip)) { Look = ButtonLook.Brown, Size = ActionSize };
    }

    /// <param name="ended">Called with the number of rewards when the player has seen enough.</param>
    public static void Show(bool isPremium, List<WeightedRandomItem> rewards, Action<int> ended) =>
        ScreenHelper.Instance.Object.Add(new SceneObject("Panel-ChestReveal", new Panel { Depth = Depth }, new ChestReveal(isPremium, rewards, ended)));

    public override void Wake()
    {
        // A click on the shade only hurries the movement; it doesn't close the screen.
        Add(new Shade()).Get<HitBox>().Clicked += Hurry;
        Add(_rays).Object.Attach(new Rotate(RayDegreesPerSecond));
        Add(_chest);
        Add(_thing).Add(_onWatch);
        foreach (var (x, y, size) in ((float, float, float)[])[(-83, 88, 16), (78, 104, 18), (-62, 26, 13), (66, 38, 13)])
            _sparks.Add(Add(new Sprite("spark", new(size)) { Position = new(x, y), Depth = 2, Alpha = 0 }));
        (_ribbon.Position, _ribbon.Depth) = (new(0, 148), 4);
        Add(_ribbon).Add(_cheer);
        (_card.Position, _card.Depth) = (new(0, -84), 5);
        Add(_card);
        foreach (var line in (Line[])[_name, _effect, _description])
            _card.Add(line);
        foreach (var button in (SimpleButton[])[_skip, _next])
        {
            WidgetTools.RaiseDepths(button.Object, 6);
            Add(button);
        }
    }

    public override void Activated()
    {
        base.Activated();
        ControllerSelector.Instance.WaitingReset = true;
        // ShowThing switches _skip on when more than one thing waits, so HideThing has to come
        // after it to keep the buttons away until the card appears.
        ShowThing();
        HideThing();
        _moving = Run(OpenChest());
    }

    /// <summary>The next thing; after the last it is over.</summary>
    public void Next()
    {
        // A press during a movement ends that movement and keeps the thing; the next press moves
        // on.
        if (Rushed())
            return;
        if (++_index >= _things.Count)
        {
            Skip();
            return;
        }

        ShowThing();
        // ShowThing may have taken _skip away, so the focus has to be found again among
        // FocusButtons.
        ControllerSelector.Instance.Reset();
        _moving = Run(Swap());
    }

    public void Skip()
    {
        // A call after the screen is gone does nothing, so _ended isn't told twice.
        if (!Object.IsAlive() || !IsActiveInScene)
            return;
        Object.Destroy();
        _ended(_rewards);
    }

    public override void Close()
    {
        if (!Rushed())
            Skip();
    }

    /// <summary>
    /// A key that cuts a movement short does nothing else, so the same press can't also set off a
    /// button.
    /// </summary>
    protected override bool PerformKey(string evt) => !Rushed() && base.PerformKey(evt);

    protected override IReadOnlyList<SimpleButton> FocusButtons() => _skip.Active ? [_next, _skip] : [_next];

    // Nobody can dress before the first quest.
    private static bool IsForLater(object? thing) => GameManager.Instance.IsCampaignLoaded && QuestBook.Current.FormingInitialParty
        && thing is Item { ItemType: ItemType.Weapon or ItemType.Shield or ItemType.Armor or ItemType.Trinket };

    /// <summary>
    /// Only an item can be special: a timed buff gets one knock and golden light, however rare it
    /// is.
    /// </summary>
    private static bool IsSpecial(WeightedRandomItem reward) => reward.Thing is Item item && ColorStorage.Of(item) != ColorStorage.Common;

    // The light has the colour of the thing's frame.
    private static Colour GlowOf(WeightedRandomItem reward) => IsSpecial(reward) ? ColorStorage.Of(reward.Thing as Item).Highlight2 : Skin.Gold;

    private void Hurry() => Rushed();

    // Whoever doesn't want to wait sees the end of the movement at once.
    private bool Rushed()
    {
        // False means that nothing was moving and the caller may act; true, that its press was
        // used up by ending a movement.
        if (_moving is not { IsDone: false } moving)
            return false;
        // Stopped before settling, or the routine would go on moving parts that Settle has placed.
        moving.Stop();
        Settle();
        return true;
    }

    private void ShowThing()
    {
        var (reward, count) = _things[_index];
        var (picture, name, effect) = reward.Thing switch
        {
            TimedGlobalBuff buff => (Watch, buff.GetName, buff.GetDescription),
            Item item => (item.SpriteName, item.ItemName(1), ItemStatsDisplay.EffectOf(item)),
            _ => ("", reward.GetName(), ""),
        };
        _cheer.Key = reward.IsPresent ? "Gacha_Chest_Present" : "Gacha_Chest_PopupText";
        (_thing.Picture, _thing.Thing) = (picture, name);
        _thing.FitInto(new(ThingSide));
        _onWatch.Picture = (reward.Thing as TimedGlobalBuff)?.IconName ?? "";
        _name.Text = count > 1 ? $"{name} × {count}" : name;
        _effect.Text = effect;
        _description.Text = reward.Thing switch
        {
            TimedGlobalBuff { Duration: var minutes } =>
                Texts.Current.Get("Timed_Buff_Timeleft", parameters: LockTimerUtility.TimeRemainingSmartString(TimeSpan.FromMinutes(minutes))),
            var thing when IsForLater(thing) => Texts.Current.Get("Gacha_Chest_WearLater"),
            _ => reward.GetDescription() ?? "",
        };
        // The present alpha is kept, so a new colour neither hides the rays nor makes them flash
        // up.
        _rays.Colour = GlowOf(reward).WithAlpha(_rays.Alpha);
        var isLast = _index == _things.Count - 1;
        // After the last thing there is nothing to skip, and _next stands alone in the middle as
        // the OK button. Otherwise the two, each 112 wide, stand at -62 and 62 with 12 between
        // them.
        _skip.Active = !isLast;
        _next.Label?.Key = isLast ? "Alert_Ok" : "Gacha_chest_Next";
        _skip.Position = new(-62, -138);
        _next.Position = new(isLast ? 0 : 62, -138);
    }

    private void HideThing()
    {
        (_chest.Picture, _chest.Scale) = (SeasonalGachaChestSprites.NameNow("gachachest" + _look), new(ClosedScale));
        (_thing.Scale, _thing.Position) = (default, InChest);
        _card.Active = _ribbon.Active = false;
        _next.Active = _skip.Active = false;
    }

    private IEnumerator<Wait> OpenChest()
    {
        MediaLibrary.PlayAudio("chest-secret");
        var knocks = IsSpecial(_things[0].Reward) ? Knocks : 1;
        // With three knocks the light goes to 0.85 * i / 4, so about 0.21, 0.43 and 0.64, and
        // reaches 0.85 when the chest opens. The sideways shake grows from 5 to 7.
        for (var i = 1; i <= knocks; i++)
        {
            // Its light comes through the cracks, brighter each time.
            if (knocks > 1)
                _rays.AlphaTo(RayAlpha * i / (knocks + 1), ShakeSeconds);
            yield return _chest.Object.Shake(new(4 + i, 2), ShakeSeconds, realTime: true);
            if (i < knocks)
                yield return Wait.RealSeconds(PauseSeconds);
        }

        ShowOpen();
        MediaLibrary.PlayAudio("chest-open");
        _chest.Object.PunchScale(new(0.16f), RiseSeconds, realTime: true);
        _rays.AlphaTo(RayAlpha, RiseSeconds);
        yield return Rise();
        // The card waits until the thing has risen, and then unfolds from a fifth of its height.
        ShowCard();
        _card.Scale = new(1, 0.2f);
        yield return _card.Object.ScaleTo(Vector2.One, CardSeconds, Ease.BackOut, realTime: true);
        Settle();
    }

    private void ShowOpen()
    {
        _chest.Picture = "chest-open" + _look;
        (_chest.Position, _chest.Scale, _ribbon.Active) = (ChestPlace, new(OpenScale), true);
    }

    /// <summary>
    /// Chest and card stay as they are; the thing starts again from nothing inside the chest and
    /// rises in 0.25 s.
    /// </summary>
    private IEnumerator<Wait> Swap()
    {
        (_thing.Scale, _thing.Position) = (default, InChest);
        yield return Rise(SwapSeconds);
        Settle();
    }

    /// <summary>
    /// Both tweens take equally long, so waiting for the returned one covers the move as well.
    /// </summary>
    private Tween Rise(float seconds = RiseSeconds)
    {
        _thing.Object.MoveTo(ThingPlace, seconds, Ease.BackOut, realTime: true);
        return _thing.Object.ScaleTo(Vector2.One, seconds, Ease.BackOut, realTime: true);
    }

    private void ShowCard()
    {
        _card.Active = _next.Active = true;
        // HideThing has switched both buttons off, so the rule of ShowThing is applied again here.
        _skip.Active = _index < _things.Count - 1;
        ControllerSelector.Instance.Reset();
    }

    /// <summary>
    /// The common end of both routines and of Rushed. It can be called at any point of a movement,
    /// so it sets places and scales itself instead of relying on the steps before.
    /// </summary>
    private void Settle()
    {
        // Tweens still running would pull the parts away from the values set below.
        foreach (var part in (SceneObject[])[_chest.Object, _thing.Object, _card.Object])
            part.StopTweens();
        ShowOpen();
        (_thing.Position, _thing.Scale, _card.Scale) = (ThingPlace, Vector2.One, Vector2.One);
        // When a swap ends, the card is there already and the focus is left alone.
        if (!_card.Active)
            ShowCard();
        _rays.AlphaTo(RayAlpha, CardSeconds);
        // The four sparks light up with delays of 0, 0.08, 0.16 and 0.24 s.
        for (var i = 0; i < _sparks.Count; i++)
            _sparks[i].AlphaTo(1, CardSeconds, delay: i * 0.08f);
    }
}
