using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Tells of an achievement from the left edge as soon as nothing else is to be read there, and leaves again.</summary>
public sealed class AchievementNotice : Component
{
    private const float SlideSeconds = 0.35f;

    // The next speaker may only be drawing breath, or the next great moment come.
    private const float QuietSeconds = 1;
    private const float ReadSeconds = 3;

    // Whatever interrupts it: a card that came again would seem to be another one.
    private const float LeastReadSeconds = 1;

    private static readonly Vector2 CardSize = new(148, 26);

    // In the corner, below the money and the button that skips a scene: the middle belongs to the game master's face.
    private static readonly Vector2 Corner = new((CardSize.X / 2) + 6, -68);

    // There that row has the party's signs; a shop has nothing but its awning or its frame between the money and the first words.
    private static readonly Vector2 InShop = new(0, 31);
    private static readonly Vector2 Hidden = new(-CardSize.X - 20, 0);

    // Elsewhere the next word or window comes too soon, and it would have to be told twice.
    private static readonly PanelStates[] AtRest = [PanelStates.DungeonMasterMenu, PanelStates.MainMenu];
    private static readonly PanelStates[] Shops = [PanelStates.MallScreen, PanelStates.ShopWide];

    private readonly Queue<Achievement> _waiting = [];
    private readonly Sprite _card = Skin.Frame(Skin.DarkPanel, CardSize.X, CardSize.Y);
    private readonly Label _title = new Line
    {
        Name = "Title",
        Pivot = new(0, 0.5f), Position = new((-CardSize.X / 2) + 31, 5.5f), Size = new(CardSize.X - 37, 12), Depth = 1,
    }.OnPicture();
    private readonly Label _reward = new Line
    {
        Name = "Reward", FontSize = Skin.SmallText,
        Pivot = new(0, 0.5f), Position = new((-CardSize.X / 2) + 31, -6), Size = new(CardSize.X - 37, 11), Depth = 1,
    }.OnPicture();
    private AchievementService? _service;

    private static bool IsInShop => ScreenHelper.Current is { CurrentPanelState: var state } && Shops.Contains(state);

    private static bool IsInTheWay => ChatBalloon.Shown is not null || IsInterrupted;

    // A friend's remark stands elsewhere.
    private static bool IsInterrupted => (ScreenHelper.Current is { CurrentPanelState: var state } && !AtRest.Contains(state) && !Shops.Contains(state))
        || ChatManager.Instance is { IsStoryAhead: true } || ChatManager.IsVictoryAhead || GreatMoment.IsShown;

    public override void Wake()
    {
        _card.Position = Hidden;
        _card.Active = false;
        Object.Add(new SceneObject("Above all", new Panel { Depth = ScreenList.SettingsDepth + 1 }, new EdgeAnchor(new(-1, 1), Corner))).Add(_card.Object);
        _card.Add(new Sprite("ngtrophy", new Vector2(21)) { Position = new((-CardSize.X / 2) + 16, 0), Depth = 1 });
        _card.Add(_title);
        _card.Add(_reward);
    }

    public override void Start()
    {
        _service = BackendManager.Current?.Achievements;
        _service?.Paid += Tell;
    }

    public override void Destroyed() => _service?.Paid -= Tell;

    private void Tell(Achievement achievement)
    {
        _waiting.Enqueue(achievement);
        if (_waiting.Count == 1)
            Run(ShowAll());
    }

    private IEnumerator<Wait> ShowAll()
    {
        _card.Active = true;
        while (_waiting.TryPeek(out var achievement))
        {
            _title.Text = Texts.Current.Get($"Achievement_{achievement.Id}");
            _reward.Text = Texts.Current.Get("Achievement_Reached", Texts.DefaultSheet, achievement.Diamonds);
            do
            {
                yield return Wait.Until(static () => !IsInTheWay);
                yield return Wait.RealSeconds(QuietSeconds);
            }
            while (IsInTheWay);

            var place = IsInShop ? InShop : default;
            _card.Position = place + Hidden;
            yield return _card.Object.MoveTo(place, SlideSeconds, Ease.BackOut, realTime: true);
            var since = Scene.Current.Clock.Real;
            yield return Wait.Until(() => Scene.Current.Clock.Real - since >= (IsInterrupted ? LeastReadSeconds : ReadSeconds));
            yield return _card.Object.MoveTo(place + Hidden, SlideSeconds, Ease.CubicOut, realTime: true);
            _waiting.Dequeue();
        }

        _card.Active = false;
    }

    [Setup("achievement")]
    private static void Show()
    {
        GameManager.Instance.CreateNewGame(0);
        GameManager.Instance.DelayedAction(static () => StatsCenter.RolledDice(1), 2f);
    }
}
