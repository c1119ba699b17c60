/*
 * Shows the time left of the first dated sale that the player can afford, and leads to the mall
 * when pressed. SetTimer chooses the sale on activation and whenever the bundles change, and keeps
 * its countdown in _timer; ShowTime turns that into text or hides the tag. TimerUpdate repeats
 * ShowTime each second but doesn't choose a sale again.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A tag below the diamonds: there is a sale, and it lasts so long. It says nothing of what the player can't pay.</summary>
public sealed class UpdateTimer : Component
{
    public static readonly Vector2 Size = new(64, 17);

    private const int Seconds = 3; // ":05" would tick all evening

    private readonly SimpleButton _root = new() { Name = "Button-Offer", IsEnabled = false };
    private readonly Label _text = new Line { Name = "Time", Position = new(7, 0), Depth = 1 }.OnPicture();
    private Helper.LockTimer? _timer;

    public UpdateTimer()
    {
        _root.Object.Attach(Skin.Frame(Skin.Inset, Size.X, Size.Y)).Colour = Skin.Ink;
        _root.Object.Attach(new HitBox());
        _root.Add(new Sprite("bundle", new Vector2(15)) { Name = "Icon", Depth = 1, Position = new((-Size.X / 2) + 6, 0) });
        _root.Add(_text);
        _root.Object.Attach(new Hint(static () => ("", Texts.Current.Get("Mall_Sale_Hint"))));
        _root.SetClickDelegate(nameof(OpenOffer), this);
        Add(_root);
    }

    private static BundlesService? Bundles => BackendManager.Current?.Bundles;

    public override void Activated()
    {
        Bundles?.BundlesUpdated += SetTimer;
        SetTimer();
        // SetTimer has already shown the first text, so the routine waits a second before its own.
        Run(TimerUpdate());
    }

    public override void Deactivated() => Bundles?.BundlesUpdated -= SetTimer;

    public void OpenOffer()
    {
        ScreenHelper.Instance.Trigger(PanelStates.MallScreen);
        IMall.Current?.ChangeTab(MallTab.Featured);
    }

    private void SetTimer()
    {
        // A sale dearer than the purse is passed over, and so is one without an end, which has
        // nothing to count down.
        var sale = Bundles?.AllBundles.FirstOrDefault(static offer =>
            offer is { IsAvailable: true, End: not null } && Purse.Current.CanAffordHardCurrency(offer.Bundle.Price));
        // Without a sale the timer is null, which makes ShowTime hide the tag.
        _timer = sale?.End is { } end ? new(true, (long)(end - Clock.Current.UtcNow).TotalMilliseconds, sale.Bundle.Name) : null;
        ShowTime();
    }

    private void ShowTime()
    {
        var left = _timer?.TimerString ?? "";
        _root.Active = _root.IsEnabled = left.Length > 0;
        if (!_root.Active)
            return;
        // Cuts the last three characters: a text that ends in ":05" loses just that.
        _text.Text = left[..^Seconds];
        _text.OnPicture(); // while it couldn't be pressed it was grey
    }

    private IEnumerator<Wait> TimerUpdate()
    {
        while (true)
        {
            yield return Wait.RealSeconds(1);
            ShowTime();
        }
    }

    [Setup("mall-sale")]
    private static void Show() => BagSetups.Show(PanelStates.MallScreen, static () =>
    {
        Purse.Current.GainHardCurrency(262);
        foreach (var member in Party.Current.Players.Values)
            member.Level = 5;
        Party.Current.TellOfChange();
        IMall.Current?.ChangeTab(MallTab.Featured);
    });
}
