/*
 * Checks how calls to the backend behave when it fails, is busy or answers late. The constructor
 * starts a game and puts a FaultyBackend before its real backend; a test sets Faults, makes a call
 * and drives the game's frames until the answer is there. The diamond balance starts at 1000, and
 * the purchase tests compare against it.
 */
using static FiveChairs.Game.BackendException;
using static FiveChairs.Game.Tests.FaultyBackend;

namespace FiveChairs.Game.Tests;

public sealed class CallTests : IDisposable
{
    private readonly TestGame _game = new TestGame().RollFreely().StartGame();
    private readonly FaultyBackend _backend;

    public CallTests()
    {
        _backend = _game.BreakBackend();
        // Cleared first, so that the gain leaves exactly 1000, whatever the new game started with.
        SaveManager.Instance.SharedSave.HardCurrency = 0;
        Purse.Current.GainHardCurrency(1000);
    }

    private static SaveData.General Shared => SaveManager.Instance.SharedSave;

    [Theory]
    [InlineData(Reason.ConnectionError)]
    [InlineData(Reason.ServiceUnavailable)]
    public void Unreachable_for_several_calls_the_player_is_asked_once(Reason reason)
    {
        var isBroken = true;
        // The function reads isBroken at each call, so clearing it later lets the repeated calls
        // through without setting Faults again.
        _backend.Faults = _ => isBroken ? new() { Error = new BackendException(reason) } : null;
        var order = new List<string>();
        _ = Note(BackendManager.Call(static b => b.GetTimers()), "timers");
        _ = Note(BackendManager.Call(static b => b.GetInventory()), "inventory");
        _game.Until(() => ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup, "the question");
        // Neither call may come back with an error while the question is open; both wait for the
        // player's answer.
        Assert.Empty(order);
        isBroken = false;
        _game.Advance(0.3f);
        _game.Strike(Key.Enter);
        _game.Until(() => order.Count == 2, "the answers");
        Assert.Equal(["timers", "inventory"], order);
        Assert.NotEqual(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);

        // Notes the order in which answers arrive. Its task isn't awaited, so a call that ends in
        // an error shows as a name missing from order.
        async Task Note<T>(Task<T> call, string name)
            where T : FunctionResponse
        {
            Assert.False((await call).IsError);
            order.Add(name);
        }
    }

    [Fact]
    public void A_busy_backend_is_asked_again_with_growing_pauses()
    {
        // FaultyBackend notes a call before it asks for a fault, so the counts 1, 2 and 3 fail and
        // the fourth call passes. That makes three pauses; the range leaves a little room for
        // whole frames.
        _backend.Faults = _ => _backend.Calls.Count <= 3 ? new() { Error = new BackendException(Reason.ClientRequestRateLimitExceeded) } : null;
        var start = _game.Scene.Clock.Real;
        var call = BackendManager.Call(static b => b.GetTimers());
        Assert.False(_game.Finish(call).IsError);
        Assert.InRange(_game.Scene.Clock.Real - start, 1.75, 1.9); // 0.25 + 0.5 + 1
    }

    /// <summary>
    /// These failures aren't worth asking again, so the caller gets a response with an error
    /// instead of an exception. A BackendException keeps its reason and message in the report; any
    /// other exception becomes FunctionExecutionError.
    /// </summary>
    [Fact]
    public void What_breaks_down_is_an_answer_too()
    {
        _game.Expected.Add("The backend broke down");
        _backend.Faults = static _ => new() { Error = new BackendException(Reason.AccountNotFound, "who?") };
        Assert.Equal("ApiError - AccountNotFound - who?", _game.Finish(BackendManager.Call(static b => b.GetTimers())).GetErrorReport());
        _backend.Faults = static _ => new() { Error = new FormatException("odd") };
        Assert.Equal(BackendError.FunctionExecutionError, _game.Finish(BackendManager.Call(static b => b.GetTimers())).ErrorCode);
    }

    /// <summary>The purchase is carried out, but its answer breaks down, is refused a second time, comes late or never.</summary>
    [Theory]
    [InlineData("lost")]
    [InlineData("late")]
    [InlineData("never")]
    public void What_was_paid_is_paid_once_and_comes_once(string what)
    {
        var late = new TaskCompletionSource();
        var fault = what switch
        {
            "lost" => new Fault(IsDone: true) { Error = new BackendException(Reason.ConnectionError) },
            "late" => new Fault(IsDone: true) { Until = late.Task },
            _ => new Fault(IsDone: true) { Until = Fault.Never },
        };
        // Only the first purchase call suffers, and its work is already done by then. A repeated
        // call reaches the real backend unharmed, which must not charge a second time.
        _backend.Faults = name => _backend.Calls.Count(call => call == name) == 1 && name == nameof(IBackend.PurchaseWithDiamonds) ? fault : null;
        var gold = Shared.Gold;
        var store = BackendManager.Current!.CurrencyExchange; // the whole game has one
        var purchase = store.PurchaseItem("gold_01", 20);
        Assert.False(_game.Finish(store.PurchaseItem("gold_01", 20))); // one at a time
        _game.Advance(3);
        // The late answer arrives by itself, without the player. In the other cases the question
        // must come up, and Enter sends the purchase again.
        if (what == "late")
            late.SetResult();
        else
            _game.Until(() => ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup, "the question");
        _game.Advance(0.3f);
        if (what != "late")
            _game.Strike(Key.Enter);
        Assert.True(_game.Finish(purchase));
        // One purchase gives 1000 gold for 20 diamonds. The save and the ledger must both stand at
        // 980; a double charge would show as 960.
        Assert.Equal((gold + 1000, 980, 980), (Shared.Gold, Shared.HardCurrency, DiamondLedger.Current?.Balance));
        // No reward may be left over in either list once the purchase is through.
        Assert.Empty(SaveManager.Instance.Ledger.Rewards);
        Assert.Empty(Shared.ReceivedRewards);
    }

    /// <summary>
    /// gold_01 costs 20, so 19 is a mismatch. The 200 for gold_04 is its right price, but only 100
    /// diamonds are left after the spending below.
    /// </summary>
    [Theory]
    [InlineData("gold_01", 19, BackendError.PriceMismatch)]
    [InlineData("gold_99", 20, BackendError.UnknownId)]
    [InlineData("gold_04", 200, BackendError.CantAffordPurchase)]
    public void A_wrong_purchase_costs_nothing(string item, int price, BackendError expected)
    {
        Purse.Current.SpendHardCurrency(900);
        // Goes past the store to the backend itself, since the store's answer is only yes or no
        // and the error code matters here.
        var response = _game.Finish(BackendManager.Call(b => b.PurchaseWithDiamonds(StoreIds.CurrencyExchange, item, price, "any")));
        Assert.Equal((expected, 100), (response.ErrorCode, DiamondLedger.Current?.Balance));
    }

    public void Dispose() => _game.Dispose();
}
