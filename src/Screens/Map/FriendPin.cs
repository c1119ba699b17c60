using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A friend's party on the map: a pin in its colour with the leader's head.</summary>
public sealed class FriendPin : Component
{
    private const int Colours = 6;
    private const float Small = 0.78f;
    private const float Chosen = 1.05f;
    private const float ScaleSeconds = 0.12f;
    private const float WalkSeconds = 0.6f;
    private const float HopHeight = 6;
    private const int Hops = 3;
    private const float FoldSeconds = 0.1f;

    /// <summary>From the tip, which points at the place, to the pin's middle.</summary>
    public static readonly Vector2 Middle = new(0, 24 * Small);

    private static readonly Vector2 PinSize = new Vector2(40, 48) * Small;

    private readonly SceneObject _pin = new("Pin");
    private readonly Sprite _glow = new("hint-glow", PinSize * 2.2f)
    {
        Name = "Glow", Active = false, Depth = MapScreen.PinDepth - 1,
        Colour = Skin.Gold.WithAlpha(0.55f), Brightness = 0.6f,
    };

    /// <param name="colour">The friend's place in the list: each has a colour of his own.</param>
    public FriendPin(FriendInfo friend, int colour, MapScreen map)
    {
        (Friend, Name) = (friend, $"Pin {friend.DisplayName}");
        Add(_glow);
        Object.Add(_pin);
        _pin.Add(new Sprite($"map_location_friend_{(colour % Colours) + 1}", PinSize) { Name = "Card", Depth = MapScreen.PinDepth });
        if (friend.Party.Members is [var leader, ..])
        {
            var head = _pin.Add(new HeadIcon(25) { Position = new(0, 5) });
            head.Setup(leader);
            WidgetTools.RaiseDepths(head.Object, MapScreen.PinDepth);
        }

        Object.Attach(new HitBox(PinSize) { Depth = MapScreen.PinDepth });
        Button = Object.Attach(new SimpleButton { KeepsColours = true });
        Button.SetClickDelegate(nameof(MapScreen.SelectFriend), map, friend.Id);
        Object.Attach(new Hint(() => ("", friend.DisplayName)));
    }

    public FriendInfo Friend { get; }

    public SimpleButton Button { get; }

    public bool IsSelected
    {
        set
        {
            _glow.Active = value;
            _pin.StopTweens();
            _pin.ScaleTo(new(value ? Chosen / Small : 1), ScaleSeconds, realTime: true);
        }
    }

    /// <summary>The party has moved since the player last looked.</summary>
    public void WalkFrom(Vector2 start)
    {
        var end = Position;
        Scene.Current.Tweens.Start(Object, WalkSeconds, Walk, realTime: true, delay: FoldSeconds);

        void Walk(float share)
        {
            var hop = HopHeight * MathF.Abs(MathF.Sin(share * Hops * MathF.PI));
            Position = Vector2.Lerp(start, end, share) + new Vector2(0, hop);
        }
    }

    /// <summary>So many more are there, who have no room for a pin.</summary>
    public void ShowOthers(int count)
    {
        var tag = _pin.Add(Skin.Frame(Skin.DarkPanel, 18, 13));
        (tag.Name, tag.Position, tag.Depth) = ("Others", new(13, 16), MapScreen.PinDepth + 2);
        tag.Add(new Line { Text = $"+{count}", FontSize = Skin.SmallText, Depth = MapScreen.PinDepth + 3 }.OnPicture());
    }
}
