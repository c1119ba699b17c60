/*
 * Puts short-lived tags with a die and a number at the portraits of fighters. ShowOrder tags all
 * who threw for their place and adds a title between the sides; ShowThrow and ShowResult run Play,
 * which rolls one die, shows how it fell and removes it. All tags go through Tag into _tags, and
 * the TakeAway methods clear from there, also while a Play is still waiting. So Play has to look
 * whether its tag is still alive.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Small dice at the portraits: what each threw for its place in the order, and the throws that several make at once.
/// </summary>
public sealed class SmallDice : Component
{
    private const float FramesPerSecond = 14;
    private const float StaySeconds = 1.4f;
    private const float TitleAfterSeconds = 0.5f;
    private const float TitleHeight = -38; // between the dice of both sides
    private const float TitleMargin = 12;

    private static readonly Colour GoodOnDark = Colour.Hex("B3CF6C");
    private static readonly Colour BadOnDark = Colour.Hex("EE7A5C");
    private static readonly Vector2 TagSize = new(44, 14);
    private static readonly Vector2 BelowPlate = new(6, -12);
    private static readonly Vector2 OverHead = new(0, 15);
    private static readonly Vector2 BesideHead = new(48, -14); // below the commands

    /// <summary>
    /// The title between the sides is in here too, with no owner, so clearing one character's tags
    /// passes it by.
    /// </summary>
    private readonly List<(Character? Owner, SceneObject Tag)> _tags = [];
    private Sprite? _title;

    /// <summary>What names the dice between the sides.</summary>
    public SceneObject? ShownTitle => _title is { IsActiveInScene: true } title && title.IsAlive() ? title.Object : null;

    /// <summary>What each threw, and what it added, beside its place in the order.</summary>
    public void ShowOrder(InitiativeRoll order)
    {
        TakeAway();
        foreach (var character in order.Characters)
        {
            // The second number is what was added to the throw: a 4 that became 6 reads "4+2", one
            // that became 3 reads "4-1", and one left as it was "4+0".
            if (!character.IsDead && order.ThrowOf(character) is > 0 and var thrown)
                Tag(character, "dice_neutral", $"{thrown}{character.RolledInitiative - thrown:+0;-0;+0}");
        }

        // Without a single throw to show there is no title either.
        if (_tags.Count == 0)
            return;
        var title = new Line("Quest_BeingAttacked_Title") { FontSize = Skin.SmallText, Position = new(0, 0.5f), Depth = 23 }.OnPicture();
        var plate = Skin.Frame(Skin.DarkPanel, title.PrintedSize.X + TitleMargin, TagSize.Y);
        Add(plate).Position = new(0, TitleHeight);
        plate.Depth = 22;
        plate.Add(title);
        _tags.Add((null, plate.Object));
        _title = plate;
        if (BattleManager.Instance is { TerrainEffects.Count: > 0 }) // the place still has its say there
        {
            // The title then shows from 0.5 to 1.4 seconds, and goes together with the dice.
            plate.Active = false;
            this.DelayedAction(() => plate.Active = true, TitleAfterSeconds);
        }

        this.DelayedAction(TakeAway, StaySeconds);
    }

    public void ShowThrow(Character thrower, SavedThrow thrown) => Run(Play(thrower, thrown));

    /// <summary>One that has fallen already: the commands lie where it was told.</summary>
    public void ShowResult(Character thrower, SavedThrow thrown) => Run(Play(thrower, thrown with { RollSeconds = 0 }, isBeside: true));

    public void TakeAway()
    {
        _tags.ForEach(static shown => shown.Tag.Destroy());
        _tags.Clear();
    }

    public void TakeAway(Character owner) => TakeAway(shown => shown.Owner == owner);

    /// <summary>Something newer is to be read there.</summary>
    public void MakeRoomFor(Rect card) => TakeAway(shown => Rect.Around(shown.Tag.ScenePosition, shown.Tag.Get<Sprite>().Size).Overlaps(card));

    private void TakeAway(Predicate<(Character? Owner, SceneObject Tag)> which)
    {
        // FindAll gives a list of its own, so _tags can be changed inside the loop.
        foreach (var shown in _tags.FindAll(which))
        {
            _tags.Remove(shown);
            shown.Tag.Destroy();
        }
    }

    /// <summary>
    /// Rolls for RollSeconds, then shows the result for 1.4 seconds. With RollSeconds at 0, as
    /// ShowResult passes it, the result comes without a roll.
    /// </summary>
    private IEnumerator<Wait> Play(Character thrower, SavedThrow thrown, bool isBeside = false)
    {
        var look = DieLook.Of(thrown.Type);
        // A target below 1 gets no die at all.
        if (thrown.Target < 1)
            yield break;
        if (Tag(thrower, $"{look.Face}-1", $"≥ {thrown.LowestShown}", thrown.LowestShown) is not var (tag, die, sum))
            yield break;
        // Takes off the height a party member's tag was given and moves it 48 towards the middle:
        // to the left if it stands right of the centre, otherwise to the right.
        if (isBeside)
            tag.Position += BesideHead * new Vector2(tag.Position.X > 0 ? -1 : 1, 1) - OverHead;
        die.Object.Attach(new SpriteAnimation($"{look.Face}-", FramesPerSecond));
        yield return Wait.Seconds(thrown.RollSeconds);
        // TakeAway or MakeRoomFor may have removed the tag during the roll.
        if (!tag.IsAlive())
            yield break;
        die.Find<SpriteAnimation>()?.Pause();
        die.Picture = look.After(thrown.Succeeded).Face;
        // The sign tells how the throw compares with the lowest face that saves: a 5 where 4 is
        // needed reads "5 ≥ 4", a 2 reads "2 < 4".
        var (sign, colour) = thrown.Succeeded ? ('≥', GoodOnDark) : ('<', BadOnDark);
        (sum.Text, sum.Colour) = ($"{thrown.ShownFace} {sign} {thrown.LowestShown}", colour);
        tag.FindBelow<FaceRow>()?.Fall(thrown.ShownFace);
        tag.PunchScale(new(0.2f), 0.2f);
        yield return Wait.Seconds(StaySeconds);
        _tags.Remove((thrower, tag));
        tag.Destroy();
    }

    /// <summary>A small die with its number at somebody's bar.</summary>
    /// <param name="lowest">The lowest face that saves, if it is about that.</param>
    private (SceneObject Tag, Sprite Die, Label Sum)? Tag(Character character, string picture, string text, int lowest = 0)
    {
        // A character without a portrait gets no tag. Play stops at the null, and ShowOrder simply
        // goes on to the next.
        if (HUD.Instance?.GetHUD<CharacterHUD>(character) is not { } portrait)
            return null;
        var room = lowest > 0 ? FaceRow.Height : 0;
        var tag = Skin.Frame(Skin.DarkPanel, TagSize.X, TagSize.Y + room);
        // A tag with a row of faces is taller, so its centre moves by half of that: up for the
        // party, down for the others. The edge near the portrait stays where it is.
        var half = new Vector2(0, room / 2);
        Add(tag).Position = Object.FromScene(portrait.Object.ScenePosition) + (character is PlayerCharacter ? OverHead + half : BelowPlate - half);
        tag.Depth = 20;
        if (lowest > 0)
        {
            var faces = new FaceRow(TagSize.X - 8, depth: 21) { Position = new(0, 5.2f - ((TagSize.Y + room) / 2)) };
            faces.Show(lowest, PartyDie.Sides);
            tag.Add(faces);
        }

        // Half the added height lifts the die and its number into the upper part, clear of the
        // faces along the lower edge.
        var die = new Sprite(picture, new Vector2(11)) { Position = new(-14, 0.5f + (room / 2)), Depth = 21 };
        tag.Add(die);
        var sum = tag.Add(new Line { Text = text, FontSize = Skin.SmallText, Position = new(6, 0.5f + (room / 2)), Depth = 22 }.OnPicture());
        _tags.Add((character, tag.Object));
        return (tag.Object, die, sum);
    }
}
