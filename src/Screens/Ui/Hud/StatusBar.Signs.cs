using System.Numerics;

namespace FiveChairs.Screens;

// Buttons that ask to be pressed.
public sealed partial class StatusBar
{
    private const int Signs = 7;
    private const float HopSeconds = 1.6f;

    private static readonly Vector2 BelowButton = new(0, -20);

    private Routine? _hopping;

    private SimpleButton ChestButton => _buttons.Find(static button => button.Name == "Button-Chest")!; // made with the bar

    /// <summary>Signs beside the players' handbook tell a new player to open it.</summary>
    public IEnumerator<Wait> HighlightPHB()
    {
        for (var i = 0; i < Signs; i++)
        {
            var button = HasList && !_dropOpen ? _dropDownButton : _buttons[0];
            if (!button.IsActiveInScene || EffectTemplates.GetEffectByName("ui-fx/hl-phb")?.Copy() is not { } sign)
                yield break;
            // There is no room above: it comes from below and points up.
            sign.Position = BelowButton;
            sign.Object.Rotation = 180;
            button.Add(sign);
            yield return Wait.Until(() => !sign.IsAlive() || !sign.IsActiveInScene);
            sign.Destroy();
        }
    }

    /// <summary>Enough has been said about the handbook.</summary>
    public void StopPointing()
    {
        foreach (var button in AllButtons)
            button.Object.FindBelow<Effect>()?.Destroy();
    }

    /// <summary>Lets the chest hop while a free one waits and can be opened.</summary>
    public void TryAnimateShopButton()
    {
        if (!ChestButton.IsEnabled || (IFreeChest.Current is not { IsReady: true } && !AdManager.IsOwed(SpecialAdRewards.BasicChest)))
            StopGachaButtonAnimation();
        else if (_hopping is not { IsDone: false })
            _hopping = Run(Hop());
    }

    public void StopGachaButtonAnimation()
    {
        _hopping?.Stop();
        ChestButton.Object.StopTweens();
        ChestButton.Scale = Vector2.One;
    }

    private IEnumerator<Wait> Hop()
    {
        while (true)
        {
            Punch(ChestButton.Object);
            yield return Wait.RealSeconds(HopSeconds);
        }
    }
}
