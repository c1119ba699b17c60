/*
 * Listens to exploration, session and battle events and shows them as paper cut-outs on the table.
 * Entering a room lays the table anew through ShowRoom, either at once or, while another place's
 * background is still in view, when the background changes or the room's event begins. The event
 * then stands up to three props, its outcome tilts the first of them, and the start of a battle
 * takes them away if they were the foes. _props holds the cut-outs of the present event, and
 * _waitsForView says that a room is still to be laid.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Sets up on the table what the party meets in the rooms of a dungeon.</summary>
public sealed class DungeonStage : Component
{
    private const string After = "-done"; // of a picture that changes once the party has decided
    private const string Stairs = "prop-steps";
    private const string StairsUp = "prop-steps-up";
    private const float LargestScale = 1.5f;
    private const float Tilt = 9; // degrees
    private const float TiltSeconds = 0.12f;
    private const int Sparks = 9;
    private const float SparkSeconds = 0.6f;

    private static readonly Vector2 Middle = new(14, -8);
    /// <summary>
    /// Greatest width and height for the main prop; Fit shrinks the picture to it.
    /// </summary>
    private static readonly Vector2 MiddleRoom = new(84, 78);
    /// <summary>
    /// The number of places here also limits how many props ShowProps stands beside the main one.
    /// </summary>
    private static readonly Vector2[] Aside = [new(108, -16), new(138, 6)];
    private static readonly Vector2 AsideRoom = new(44, 46);
    private static readonly Vector2 StepBack = new(-6, 0);
    private static readonly Vector2 Tremble = new(3, 0);

    // At the left, with the door behind them.
    private static readonly Vector2[] PartyPlaces = [new(-97, 12), new(-72, 13), new(-119, -16), new(-90, -17), new(-62, -15)];

    private readonly List<CutOut> _props = [];
    private bool _waitsForView;
    private bool _areFoes; // what the party has met is what it fights
    /// <summary>
    /// Size of the party when it was last seated; a different count makes EachFrame seat it again.
    /// </summary>
    private int _seated;

    private static PaperStage? Stage => PaperStage.Instance;

    /// <summary>
    /// Whatever is subscribed here must be unsubscribed in Destroyed, else the events would go on
    /// calling a component that is gone.
    /// </summary>
    public override void Wake()
    {
        var exploration = ExplorationEvents.Current;
        exploration.RoomEntered += Enter;
        SessionEvents.Current.BackgroundChanged += FollowView;
        exploration.EventBegan += ShowProps;
        exploration.EventDecided += MoveProps;
        BattleEvents.Current.Begun += SendFoes;
    }

    public override void Destroyed()
    {
        var exploration = ExplorationEvents.Current;
        exploration.RoomEntered -= Enter;
        SessionEvents.Current.BackgroundChanged -= FollowView;
        exploration.EventBegan -= ShowProps;
        exploration.EventDecided -= MoveProps;
        BattleEvents.Current.Begun -= SendFoes;
    }

    /// <summary>A game that opens in a dungeon may know the room before it knows who is there.</summary>
    public override void EachFrame()
    {
        if (_seated == Party.Current.Players.Count || Stage is not { IsLaid: true } stage || Journey.Current.CurrentPlace is not Dungeon)
            return;
        // The list is complete before the first removal, so that Remove doesn't change the
        // cut-outs while they are being enumerated.
        foreach (var member in stage.CutOuts.Where(static thing => thing.IsOfParty).ToList())
            stage.Remove(member);
        SeatParty(stage);
    }

    // The place that the party comes from is still to be seen: its table stays with it.
    private void Enter(DungeonRoom room)
    {
        _waitsForView = DrawBackground.Instance is { Shown: { Length: > 0 } shown } && shown != Journey.Current.CurrentPlace?.BackgroundImage;
        if (!_waitsForView)
            ShowRoom();
    }

    /// <summary>
    /// Any change of background ends the waiting, whichever picture it brings.
    /// </summary>
    private void FollowView(string picture)
    {
        if (_waitsForView)
            ShowRoom();
    }

    private void ShowRoom()
    {
        // Reset before the checks: without a stage or a dungeon the waiting ends too, and later
        // backgrounds lay nothing.
        _waitsForView = false;
        if (Stage is not { } stage || Journey.Current.CurrentPlace is not Dungeon dungeon)
            return;
        _props.Clear();
        stage.Lay(dungeon.Board, dungeon.Screen);
        stage.IsDark = true;
        stage.Clear();
        SeatParty(stage);
        stage.RiseInTurn();
    }

    private void SeatParty(PaperStage stage)
    {
        stage.StandParty(PartyPlaces);
        _seated = Party.Current.Players.Count;
    }

    private void ShowProps(DungeonEvent met)
    {
        if (Stage is not { } stage)
            return;
        // An event can begin before the background has changed. The room is laid first, because
        // ShowRoom clears the table and would otherwise take the new props with it later.
        if (_waitsForView)
            ShowRoom();
        _props.ForEach(stage.Remove);
        _props.Clear();
        // Follows the order in PropsOf: props named by the event win over its foes, and such props
        // stay when the battle begins.
        _areFoes = met.Props.Count == 0 && FoesIn(met) is not null;
        foreach (var picture in PropsOf(met).Take(1 + Aside.Length))
        {
            var isMain = _props.Count == 0;
            // The pivot is at the middle of the lower edge, so a picture stands on its place
            // whatever size Fit gives it.
            var sprite = new Sprite(picture) { Pivot = new(0.5f, 0) };
            Fit(sprite, isMain ? MiddleRoom : AsideRoom);
            // The count is read before the new prop is added: at 0 it goes to Middle, at 1 to
            // Aside[0], at 2 to Aside[1].
            _props.Add(stage.Stand(sprite, isMain ? Middle : Aside[_props.Count - 1]));
            _props[^1].Drop();
        }
    }

    // They don't stand there any more when the fight is over.
    private void SendFoes()
    {
        if (!_areFoes || Stage is not { } stage)
            return;
        _props.ForEach(stage.Remove);
        _props.Clear();
    }

    /// <summary>
    /// Null unless the event consists of exactly one battle that isn't random. Monsters that aren't
    /// found as a Character are left out, so the result can also be empty, and PropsOf then shows
    /// nothing.
    /// </summary>
    private static IEnumerable<string>? FoesIn(DungeonEvent met) => met.SubEvents is [{ IsRandomBattle: false, Type: DungeonSubEventType.Battle } fight]
        ? DungeonEventsContainer.FoesIn(fight.Attribute1).Select(GameLibrary.Instance.GetMonster).OfType<Character>().Select(static foe => foe.SpriteName)
        : null;

    /// <summary>Whoever waits at the end stands there in person.</summary>
    private static IEnumerable<string> PropsOf(DungeonEvent met)
    {
        if (met.Props.Count > 0)
            return met.Props;
        if (FoesIn(met) is { } foes)
            return foes;
        if (met.Type != DungeonEventType.ChangeFloor)
            return [];
        return [Journey.Current.CurrentPlace is Dungeon { CurrentRoom.IsEntrance: true } ? StairsUp : Stairs];
    }

    /// <summary>
    /// Keeps the proportions and enlarges by at most LargestScale. A picture of 200 by 100 in a
    /// room of 84 by 78 gets the factor 0.42 and becomes 84 by 42; one of 20 by 20 stops at 1.5 and
    /// becomes 30 by 30. Sides below 1 count as 1, which avoids a division by zero.
    /// </summary>
    private static void Fit(Sprite sprite, Vector2 room)
    {
        var natural = Vector2.Max(sprite.NaturalSize, Vector2.One);
        sprite.Size = natural * Math.Min(LargestScale, Math.Min(room.X / natural.X, room.Y / natural.Y));
    }

    private void MoveProps(DungeonSubEvent outcome)
    {
        if (Stage is not { IsInUse: true } stage || _props is not [var prop, ..] || prop.Figure is not Sprite sprite)
            return;
        // The picture changes only if the atlas has one with the suffix. It may have another
        // shape, so it is fitted again.
        if (Scene.Current.Find<Atlas>()?.Find(sprite.Picture + After) is not null)
        {
            sprite.Picture += After;
            Fit(sprite, MiddleRoom);
        }

        // Luck decides the side it tilts to; swinging back takes twice as long.
        prop.Object.RotateTo(outcome.IsLucky ? Tilt : -Tilt, TiltSeconds, Ease.SineOut).Landed = () => prop.Object.RotateTo(0, 2 * TiltSeconds, Ease.BackOut);
        if (outcome.IsLucky)
        {
            Sparkle(prop);
            return;
        }

        sprite.Object.Shake(Tremble, SparkSeconds);
        foreach (var member in stage.CutOuts.Where(static thing => thing.IsOfParty))
            member.Flinch(StepBack);
    }

    private static void Sparkle(CutOut prop)
    {
        for (var i = 0; i < Sparks; i++)
        {
            // With nine sparks the factor runs from -4 to 4, so they fan out up to 1.44 radians,
            // about 83 degrees, to both sides of straight up.
            var way = Vector2.Transform(new(0, Dice.Looks.Range(34, 52)), Matrix3x2.CreateRotation((i - (Sparks / 2)) * 0.36f));
            var spark = prop.Add(new Sprite("spark", new(9))
            {
                Depth = PlayerCharacter.SeatDepth - 11, Position = new(0, 34), Colour = i % 2 == 0 ? Skin.Gold : Skin.Paper,
            });
            spark.Object.MoveBy(way, SparkSeconds);
            // Sparks aren't kept in _props; one that has faded removes itself.
            spark.AlphaTo(0, SparkSeconds).Landed = spark.Destroy;
        }
    }
}
