namespace FiveChairs.Stage.Tests;

public sealed class BlindTapTests
{
    private readonly Scene _scene = new(new Dice(1));
    private readonly Devices _devices = Devices.Current;

    /// <summary>Each click brings up something else, at the same time or a little later.</summary>
    [Theory]
    [InlineData(0.15f, 0, 1)] // a double click
    [InlineData(0, 0, 1, true)] // both came while a frame took long
    [InlineData(0.15f, 0.1f, 1)]
    [InlineData(0.35f, 0, 2)] // two decisions
    [InlineData(0.6f, 0.5f, 1)] // it came by itself, while somebody clicked through what was said
    [InlineData(0.6f, 0.2f, 2)]
    [InlineData(0.15f, 0, 2, true)]
    public void A_hand_that_clicks_on_does_nothing_to_what_nobody_can_have_seen_yet(float pause, float until, int heard, bool isElsewhere = false)
    {
        var clicks = 0;
        var box = new HitBox(new(100));
        box.Clicked += () => clicks++;
        _scene.Root.Add(new SceneObject("Layer", new Panel())).Add(new SceneObject("Box", box));
        Pass(1);

        Click(default);
        Pass(until);
        _devices.SeenSince = _scene.Clock.Real;
        Pass(pause - until);
        Click(isElsewhere ? new(20, 0) : default);
        Assert.Equal(heard, clicks);
    }

    [Fact]
    public void Whoever_taps_on_with_one_key_gets_on_when_he_can_have_seen_it_and_with_another_key_at_once()
    {
        Pass(1);
        Assert.True(IsHeard(Key.Space));
        _devices.SeenSince = _scene.Clock.Real;
        Pass(0.2f);
        Assert.False(IsHeard(Key.Space));
        Pass(0.2f);
        Assert.True(IsHeard(Key.Space));
        _devices.SeenSince = _scene.Clock.Real;
        Assert.True(IsHeard(Key.Enter));
        Pass(0.1f);
        _devices.SeenSince = _scene.Clock.Real;
        _devices.MoveSticks(0, new(0, 1), default);
        Assert.True(IsHeard(Key.Enter)); // a stick that was moved in between counts like a key
    }

    private bool IsHeard(Key key)
    {
        _devices.PushKey(key, true);
        _devices.PushKey(key, false);
        Pass(0);
        return !_devices.IsBlindTap();
    }

    private void Click(System.Numerics.Vector2 place)
    {
        _devices.PressAt(place);
        Pass(0);
    }

    private void Pass(float seconds) => _scene.Frame(seconds);
}
