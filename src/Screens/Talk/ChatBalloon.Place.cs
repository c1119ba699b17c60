using System.Numerics;

namespace FiveChairs.Screens;

// Where the balloon stands: over the speaker, else beside, else below; where it can, over nobody else and no buttons.
public sealed partial class ChatBalloon
{
    private const float Padding = 5;
    private const float TailLength = 10;
    private const float TailOverlap = 2;
    private const float TailMargin = 15;
    private const float CornerDepth = 3; // of where the round corner is cut by the slanting tail
    private const float Gap = 3;
    private const float BarHeight = 10; // of the life of those behind a monster, as far as it reaches down to its head

    private static readonly Vector2 Above = new(0, 1);
    private static readonly Vector2 Right = new(1, 0);

    /// <summary>Again, after the window changed its shape.</summary>
    public void UpdatePosition()
    {
        if (ShownOptions.IsLine)
        {
            Position = ShownOptions.Target;
            _balloonSprite.Position = new(0, MathF.CopySign(_balloonSprite.Size.Y / 2, -ShownOptions.Target.Y)); // from the window's edge
            return;
        }

        var speaker = ShownOptions.Speaker is { IsActiveInScene: true } thing ? FigureBounds.OfBody(thing) : Rect.Around(ShownOptions.Target, default);
        if (LifeOf(ShownOptions.Speaker) is { } life && life.Bottom < speaker.Bottom)
            speaker = speaker with { Bottom = life.Bottom, Height = speaker.Top - life.Bottom };
        Position = ShownOptions.Target;
        var others = Bystanders().Where(other => other != ShownOptions.Speaker).Select(FigureBounds.OfBody).ToList();
        var strip = Strip; // what a die decides is read, too
        if (strip is { } menu)
            others.Add(menu);
        if (FightStrip.TerrainInSight is { } terrain)
            others.Add(terrain);
        if (BattleManager.Boss is { } boss && LifeOf(boss.Object) is { } bossBar)
            others.Add(bossBar); // at the top of the window, and worth reading just when it speaks
        if (MasterMenu is { } offers)
            others.Add(FigureBounds.OfPictures(offers));
        if (DiceTitle is { } title)
            others.Add(FigureBounds.OfPictures(title));
        var answers = ShownOptions.IsQuestion ? Scene.Current.Find<ChatBalloonOption>()?.Bounds : null;
        if (answers is { } list)
            others.Add(list);
        if (Scene.Current.Root.Child(SkipButton.ObjectName) is { IsActiveInScene: true } skip)
            others.Add(FigureBounds.OfPictures(skip));
        var mouth = ShownOptions.Target.X < speaker.Centre.X - TailLength ? -Right : Right; // beside it, rather than behind its back
        List<(Vector2 Side, Rect Body)> places = [(Above, Place(Above, speaker)), (Above, Place(Above, speaker, leansOut: true))];
        if (strip is { } commands)
            places.AddRange(BesideMenu(commands, speaker).Select(static body => (Above, body)));
        if (ShownOptions.IsUnseen)
            places.AddRange(InCorners(places[0].Body).Select(static body => (Above, body)));
        var beside = new[] { mouth, -mouth, -Above }.Select(side => (Side: side, Body: BelowButtons(Place(side, speaker), speaker))).ToList();
        places.AddRange(beside.Where(static place => place.Side.X != 0).Select(place => (place.Side, AboveNeighbours(place.Body, speaker))));
        places.AddRange(beside);
        places.RemoveAll(place => !IsClear(place.Side, place.Body, speaker) || (answers is not null && place.Side == -Above)); // the party sits there
        var best = places.Find(place => !others.Exists(other => place.Body.Overlaps(other)));
        if (best.Side == default)
            best = places.Count == 0 ? (Above, Place(Above, speaker)) : places.MinBy(place => answers is { } rows ? Covered(place.Body, rows) : 0);
        _balloonSprite.Position = best.Body.Centre - ShownOptions.Target;
        PointTail(best.Side, best.Body, speaker);
    }

    // Near the window's edge there may be no room left on that side.
    private static bool IsClear(Vector2 side, Rect body, Rect speaker) => side switch
    {
        { Y: > 0 } => body.Bottom >= speaker.Top,
        { Y: < 0 } => body.Top <= speaker.Bottom,
        { X: > 0 } => body.Left >= speaker.Right,
        _ => body.Right <= speaker.Left,
    };

    private static float Covered(Rect body, Rect other)
    {
        var both = body.Overlap(other);
        return both.Width * both.Height;
    }

    private static SceneObject? MasterMenu => Scene.Current.Root.Child("Panel-Master") is { IsActiveInScene: true } menu ? menu : null;

    private static SceneObject? BattleMenu => Scene.Current.Root.Child("Panel-PlayerBattle") is { IsActiveInScene: true } menu ? menu : null;

    // As large as it will be: it may still unfold.
    private static Rect? Strip
    {
        get
        {
            if (FightStrip.CardInSight is not { } shown)
                return null;
            var now = FigureBounds.OfPictures(shown);
            if (shown.FindBelow<StripCard>(hiddenToo: false) is not { } card)
                return now;
            var (middle, scale) = (card.Object.ScenePosition, card.Scale);
            var corner = middle + ((new Vector2(now.Left, now.Bottom) - middle) / scale);
            return new(corner.X, corner.Y, now.Width / scale.X, now.Height / scale.Y);
        }
    }

    private static SceneObject? DiceTitle => Scene.Current.Find<FightStrip>()?.ShownTitle;

    private IEnumerable<SceneObject> Bystanders()
    {
        if (SceneSubPanels.Instance?.MasterPanel is { IsActiveInScene: true } master)
            yield return master;
        foreach (var figure in NPCScreen.Instance?.ShownFigures ?? [])
            yield return figure;
        // The crowd speaks past the knight.
        foreach (var knight in GameManager.Instance.IsInStartCutScene ? Party.Current.Players.Values : [])
            yield return knight.Object;
        // A monster of the front row leaves those behind it in sight.
        foreach (var monster in IsFromMonster || ShownOptions.IsUnseen ? Monsters : [])
            yield return monster.Object;
    }

    private static List<Character> Monsters => [.. MonsterManager.Current.GetAllMonsters(includingDead: false)];

    // The plate at a monster's feet.
    private static Rect? LifeOf(SceneObject? speaker) => Monsters.Find(monster => monster.Object == speaker) is { } foe
        && HUD.Instance?.GetHUD<MonsterHUD>(foe) is { IsActiveInScene: true } plate ? FigureBounds.OfPictures(plate.Object) : null;

    private bool IsFromMonster => Monsters.Exists(monster => monster.Object == ShownOptions.Speaker);

    private Rect Place(Vector2 side, Rect speaker, bool leansOut = false)
    {
        var size = _balloonSprite.Size;
        var target = ShownOptions.Target;
        var away = ((speaker.Size + size) / 2) + new Vector2(TailLength);
        // Over or under somebody it leans towards the middle of the table, as far as the tail reaches.
        var reach = Math.Max(0, (size.X / 2) - TailMargin);
        var leaning = Math.Clamp(leansOut ? target.X * 3 : target.X / 3, target.X - reach, target.X + reach);
        var centre = side.X == 0
            ? new Vector2(leaning, speaker.Centre.Y + (side.Y * away.Y))
            : new Vector2(speaker.Centre.X + (side.X * away.X), Math.Min(target.Y, speaker.Top - (size.Y / 2) - (IsFromMonster ? BarHeight : 0)));
        // What stands on the table stays in sight.
        if (side.X != 0 && PaperStage.Instance is { IsInUse: true } && ShownOptions.Speaker == SceneSubPanels.Instance?.MasterPanel)
            centre.Y = Math.Max(centre.Y, PaperStage.Top + (size.Y / 2));
        var room = Vector2.Max(default, ((Devices.Current.Window.CanvasSize - size) / 2) - new Vector2(Padding));
        centre = Vector2.Clamp(centre, -room, new(room.X, Math.Max(-room.Y, room.Y - StatusBar.Height - (HasName ? TagHeight / 2 : 0))));
        return Rect.Around(new(MathF.Round(centre.X), MathF.Round(centre.Y)), size);
    }

    // Without a tail it may stand anywhere: a table full of monsters leaves room only there.
    private static IEnumerable<Rect> InCorners(Rect body)
    {
        var edge = (Devices.Current.Window.CanvasSize.X / 2) - Padding;
        return [body with { Left = -edge }, body with { Left = edge - body.Width }];
    }

    // As far as the tail still means the speaker.
    private IEnumerable<Rect> BesideMenu(Rect menu, Rect speaker)
    {
        var body = Place(Above, speaker);
        foreach (var x in (float[])[menu.Left - body.Width - Gap, menu.Right + Gap])
        {
            var moved = body with { Left = x };
            if (ShownOptions.Target.X > x - TailMargin && ShownOptions.Target.X < x + body.Width + TailMargin
                && MathF.Abs(moved.Centre.X) + (body.Width / 2) + Padding < Devices.Current.Window.CanvasSize.X / 2)
                yield return moved;
        }
    }

    // Beside a friend it hides no other, nor a chair that waits for one, as long as the tail still comes from his hat.
    private Rect AboveNeighbours(Rect body, Rect speaker)
    {
        var friends = Party.Current.Players.Values;
        if (!friends.Any(member => member.Object == ShownOptions.Speaker))
            return body;
        var chairs = Party.Current.Chairs.Where(static (chair, index) => chair.IsActiveInScene && Party.Current.IsFreeChair(index));
        var heads = friends.Where(member => member.Object != ShownOptions.Speaker).Select(static member => FigureBounds.OfBody(member.Object))
            .Concat(chairs.Select(FigureBounds.OfPictures));
        var top = heads.Where(head => body.Overlaps(head)).Select(static head => head.Top).DefaultIfEmpty(body.Bottom).Max();
        return body with { Bottom = Math.Clamp(top, body.Bottom, Math.Max(body.Bottom, speaker.Top - TailMargin)) };
    }

    // Beside a head at the table there is room under the commands, beside a high one under the corner's button.
    private Rect BelowButtons(Rect body, Rect speaker)
    {
        SceneObject?[] shown = [Scene.Current.Root.Child(SkipButton.ObjectName), MasterMenu];
        var taken = new[] { Strip, SceneSubPanels.Instance?.PlaceNameInSight }.OfType<Rect>()
            .Concat(shown.OfType<SceneObject>().Select(FigureBounds.OfPictures));
        foreach (var buttons in taken)
        {
            if (speaker.Bottom < buttons.Bottom && body.Overlaps(buttons))
                body = body with { Bottom = buttons.Bottom - Gap - (HasName ? TagHeight / 2 : 0) - body.Height };
        }

        return body;
    }

    private void PointTail(Vector2 side, Rect body, Rect speaker)
    {
        var target = ShownOptions.Target;
        var room = Vector2.Max(default, body.Size - new Vector2(2 * TailMargin));
        var edge = new Rect(body.Left + TailMargin, body.Bottom + TailMargin, room.X, room.Y);
        var x = Math.Clamp(target.X, edge.Left, edge.Right);
        var y = Math.Clamp(target.Y, Math.Min(edge.Bottom, body.Centre.Y), Math.Max(edge.Top, body.Centre.Y));
        var root = side switch
        {
            { Y: > 0 } => new Vector2(x, body.Bottom + TailOverlap),
            { Y: < 0 } => new Vector2(x, body.Top - TailOverlap),
            { X: > 0 } => new Vector2(body.Left + TailOverlap, y),
            _ => new Vector2(body.Right - TailOverlap, y),
        };
        _balloonTail.Object.Rotation = side switch { { Y: > 0 } => 0, { Y: < 0 } => 180, { X: > 0 } => -90, _ => 90 };
        // Level with somebody who stands behind the speaker, it would mean that one.
        if (side.X != 0 && speaker.Top < body.Top - 1)
        {
            root = new(side.X > 0 ? body.Left + CornerDepth : body.Right - CornerDepth, body.Bottom + CornerDepth);
            _balloonTail.Object.Rotation /= 2;
        }

        _balloonTail.Position = root - target;
    }
}
