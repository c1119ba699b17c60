using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A place on the map: its sign, or the pin of the party that stands there, and the marks of what waits there.</summary>
public sealed class MapMarker : Component
{
    public const string PartyPin = "map_location_party";

    /// <summary>The sign of a place that the player doesn't know yet.</summary>
    public const string Mystery = "map_location_mystery";

    private const float LiftHeight = 2;
    private const float LiftSeconds = 0.1f;
    private const float SelectedScale = 1.08f;

    private static readonly Vector2 SignSize = new(27);
    private static readonly Vector2 PinSize = new(32, 42);
    private static readonly Vector2 PinPlace = new(0, 8);
    private static readonly Vector2 MarkSize = new(16);
    private static readonly Vector2 Shoulder = new(11, 11);
    private static readonly Vector2 BesidePin = new(23, 11);

    private readonly Sprite _sign = new() { Name = "Sign", Depth = MapScreen.SignDepth };
    private readonly Sprite _notice = new("", MarkSize) { Name = "Notice", Depth = MapScreen.SignDepth + 1 };
    private readonly Sprite _snowflake = new(MapScreen.SeasonalMark, MarkSize) { Name = "Snowflake", Depth = MapScreen.SignDepth + 1, Active = false };
    private readonly Sprite _teleport = new("map_teleport", MarkSize) { Name = "Teleport", Depth = MapScreen.SignDepth + 1 };

    public MapMarker(Place place, MapScreen map)
    {
        (Place, Name, Position) = (place, place.Name, place.Position);
        var box = Object.Attach(new HitBox(SignSize + new Vector2(4)) { Depth = MapScreen.SignDepth });
        Button = Object.Attach(new SimpleButton { KeepsColours = true });
        Button.SetClickDelegate(nameof(MapScreen.SelectPlace), map, place.Name);
        box.Hovered += isOver =>
        {
            Lift(isOver);
            if (isOver)
                map.HighlightPlace(place.Name);
            else
                map.RemoveHighlight();
        };
        Add(_sign);
        Add(_notice);
        Add(_snowflake);
        Add(_teleport);
    }

    public Place Place { get; }

    public SimpleButton Button { get; }

    /// <summary>The party stands here.</summary>
    public bool IsParty
    {
        get;
        set
        {
            field = value;
            (_sign.Picture, _sign.Size, _sign.Position, _sign.Depth) = value
                ? (PartyPin, PinSize, PinPlace, MapScreen.PartyDepth)
                : (Place.Icon, SignSize, default, MapScreen.SignDepth);
            PlaceMarks();
        }
    }

    /// <summary>The player hasn't heard of it yet; only friends have been there.</summary>
    public bool IsUnknown
    {
        get;
        init
        {
            field = value;
            (_sign.Picture, _sign.Size) = (Mystery, SignSize);
        }
    }

    public bool IsSelected { set => _sign.Scale = new(value && !IsParty ? SelectedScale : 1); }

    /// <summary>The mark of a quest; empty for none.</summary>
    public string Notice
    {
        get => _notice.Active ? _notice.Picture : "";
        set
        {
            _notice.Active = value.Length > 0;
            _notice.Picture = value;
            PlaceMarks();
        }
    }

    /// <summary>Beside the story there is something to do for the winter.</summary>
    public bool HasSnowflake { get => _snowflake.Active; set => _snowflake.Active = value; }

    public bool HasTeleport
    {
        set
        {
            _teleport.Active = value;
            PlaceMarks();
        }
    }

    /// <summary>The way leads here.</summary>
    public void Hop() => _sign.Object.PunchPosition(new(0, 7), 0.4f, realTime: true);

    private void Lift(bool isUp)
    {
        _sign.Object.StopTweens();
        _sign.Object.MoveTo((IsParty ? PinPlace : default) + new Vector2(0, isUp ? LiftHeight : 0), LiftSeconds, realTime: true);
    }

    // The party's pin would hide them. Beside a quest's mark there is room for the teleport's at the other shoulder.
    private void PlaceMarks()
    {
        var place = IsParty ? BesidePin : Shoulder;
        _notice.Position = place;
        _snowflake.Position = place with { Y = -place.Y };
        _teleport.Position = _notice.Active ? place with { X = -place.X } : place;
    }
}
