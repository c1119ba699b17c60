/*
 * Draws a mouth and a small tag with words over a portrait and moves them in real time. Open shows
 * a waiting mouth, Follow takes over while food is dragged, and Chew plays the bites and then
 * returns to whatever Open last asked for. The fields _offered and _isChewing keep Open from
 * disturbing a drag or a meal. Whatever takes over the mouth or the tag first stops the routine
 * running on it, so an old timer can't hide something new.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The mouth of a figure: it opens for food that comes near, says what that will do, and chews.</summary>
public sealed class Appetite : Component
{
    private const float Near = 60;
    /// <summary>
    /// Must stay below Near: the switch in Follow tests it first, and "mouth02" would otherwise not
    /// be reached.
    /// </summary>
    private const float AtTheLips = 30;
    private const float CloseSeconds = 0.1f;
    private const float ChewSeconds = 0.12f;
    private const float WordSeconds = 2.5f;
    private const int Bites = 3;
    private const int Crumbs = 6;

    private static readonly Vector2 MouthPlace = new(0, -35);
    private static readonly Colour[] CrumbColours = [Colour.Hex("C88A5C"), Colour.Hex("E5B07C"), Colour.Hex("96603F")];

    private readonly PortraitStage _stage;
    private readonly Sprite _mouth = new("mouth01") { Name = "Mouth", Depth = 5, Active = false };
    private readonly Sprite _tag = Skin.Frame("ui-tag-leaf", 0, 17);
    private readonly Line _effect = new() { Position = new(0, 0.5f), Depth = 9 };
    /// <summary>
    /// Food being dragged at the moment, or null; Follow compares it with the new value to notice a
    /// release.
    /// </summary>
    private Item? _offered;
    /// <summary>
    /// The last wish given to Open, kept even when it couldn't be carried out at once.
    /// </summary>
    private bool _isWaiting;
    private bool _isChewing;

    public Appetite(PortraitStage stage, float scale)
    {
        _stage = stage;
        (_mouth.Position, _mouth.Scale) = (MouthPlace * scale, new(1.25f * scale));
        _mouth.Object.Attach(new SpriteAnimation("mouth0", 6) { RealTime = true });
        Add(_mouth);
        (_tag.Name, _tag.Depth) = ("Effect", 8);
        Add(_tag).Add(_effect);
        _tag.Active = false;
    }

    /// <summary>Food is chosen: it waits for it with an open mouth.</summary>
    public void Open(bool isOpen)
    {
        // Stored before the early return, so a wish that comes during chewing is still met when
        // Bite ends.
        _isWaiting = isOpen;
        if (_offered is not null || _isChewing || (!isOpen && !_mouth.Active))
            return;
        // Ends a Close still under way, which would hide the mouth just after it opened.
        _mouth.StopAll();
        var animation = _mouth.Get<SpriteAnimation>();
        if (isOpen)
        {
            _mouth.Active = true;
            animation.Restart();
            return;
        }

        animation.Pause();
        _mouth.Picture = "mouth01";
        // The short delay needs a running scene; elsewhere the mouth is hidden at once.
        if (_mouth.IsActiveInScene)
            _mouth.Run(Close());
        else
            _mouth.Active = false;
    }

    /// <summary>Food is pulled about: it looks there, and opens the mouth when it comes near. Without any it was let go.</summary>
    /// <param name="isWanted">Whoever is full presses the lips together.</param>
    public void Follow(Item? food, Vector2 place, bool isWanted)
    {
        // Worked out before _offered is overwritten. The new null must then be in place before
        // Open is called, which would otherwise return early.
        var isOver = _offered is not null && food is null;
        _offered = food;
        if (isOver)
        {
            _stage.LookAt(null);
            _tag.Active = false;
            Open(isOpen: false);
        }

        if (food is null)
            return;
        _mouth.StopAll();
        _mouth.Get<SpriteAnimation>().Pause();
        // Brings the scene position into the figure's own space, so the distance is measured from
        // the mouth.
        var way = Object.FromScene(place) - _mouth.Position;
        var distance = way.Length();
        _stage.LookAt(way);
        _mouth.Active = true;
        // Wanted food at distance 25 gives "mouth03", at 45 "mouth02" and at 80 "mouth01".
        // Unwanted food gives "mouth01" at any distance.
        _mouth.Picture = distance switch
        {
            <= AtTheLips when isWanted => "mouth03",
            <= Near when isWanted => "mouth02",
            _ => "mouth01",
        };
        // The tag shows below 120, twice as far out as the mouth begins to open.
        _tag.Active = distance < 2 * Near;
        if (!_tag.Active)
            return;
        Write(
            isWanted ? EffectOf(food) : Texts.Current.Get("Stash_NotHungry"),
            isWanted ? "ui-tag-leaf" : "ui-tag-grey",
            Object.FromScene(place) + new Vector2(0, 27));
    }

    /// <summary>One hears it being eaten or drunk. Books and brushes are only used.</summary>
    public static bool IsMeal(Item thing) =>
        thing.UseItemSoundFX is "skill-fx/eat" or "skill-fx/drink" || thing.GetIntAttribute(ItemAttributeType.Resurrect) > 0;

    /// <summary>What it does first of all.</summary>
    public static string EffectOf(Item food) => food.EffectFor(MasterManager.Instance?.SelectedPlayer).Split('\n')[0];

    /// <summary>Words over the head for a moment.</summary>
    public void Say(string words)
    {
        // Write stops the earlier timer, so new words get their full time.
        Write(words, "ui-tag-gold", new(0, 30));
        if (_tag.IsActiveInScene)
            _tag.Run(Fall());

        IEnumerator<Wait> Fall()
        {
            yield return Wait.RealSeconds(WordSeconds);
            _tag.Active = false;
        }
    }

    /// <summary>Down it goes.</summary>
    public void Chew()
    {
        // Cleared so that a following Follow without food isn't taken for a release, and so that
        // Open works again after the last bite.
        _offered = null;
        _mouth.StopAll();
        _mouth.Get<SpriteAnimation>().Pause();
        _mouth.Active = true;
        // Leaves before the flag is set, because without the routine nothing would reach the line
        // that clears it.
        if (!_mouth.IsActiveInScene)
            return;
        _isChewing = true;
        _mouth.Run(Bite());
    }

    /// <summary>Somebody else is looked at, or nobody: what was said is over.</summary>
    public void Hush()
    {
        _tag.StopAll();
        _tag.Active = false;
    }

    /// <summary>
    /// Bite may not get to its end, and a flag left standing would make Open return early from then
    /// on.
    /// </summary>
    public override void Deactivated()
    {
        _isChewing = false;
        Hush();
    }

    private void Write(string words, string look, Vector2 place)
    {
        _tag.StopAll();
        (_tag.Active, _tag.Picture, _tag.Position, _effect.Text) = (true, look, place, words);
        // Measured after the text is set, since the width depends on it: words 40 wide give a tag
        // of 54.
        _tag.Size = new(_effect.PrintedSize.X + 14, 17);
    }

    /// <summary>
    /// The crumbs all start at once, then three bites of two pictures each take about 0.72 seconds.
    /// </summary>
    private IEnumerator<Wait> Bite()
    {
        for (var i = 0; i < Crumbs; i++)
            DropCrumb(i);
        for (var i = 0; i < Bites; i++)
        {
            _mouth.Picture = "mouth02";
            yield return Wait.RealSeconds(ChewSeconds);
            _mouth.Picture = "mouth01";
            yield return Wait.RealSeconds(ChewSeconds);
        }

        // Must come before Open, which does nothing while the flag is set.
        _isChewing = false;
        Open(_isWaiting); // for the next bite
    }

    private void DropCrumb(int index)
    {
        const float seconds = 0.45f;
        var colour = CrumbColours[index % CrumbColours.Length];
        var crumb = Add(new Sprite(Sprite.Plain, new(2.2f)) { Name = "Crumb", Colour = colour, Depth = 6, Position = _mouth.Position });
        // Spreads the crumbs sideways by their index. The height 14s - 44s² rises by about 1 at
        // first and ends 30 below the mouth, where the crumb is destroyed.
        var side = CenteringLayoutGroup.PlaceOf(index, Crumbs, 6);
        Scene.Current.Tweens.Start(crumb.Object, seconds, share =>
            crumb.Position = _mouth.Position + new Vector2(side * share, (14 * share) - (44 * share * share)), realTime: true).Landed = crumb.Object.Destroy;
    }

    private IEnumerator<Wait> Close()
    {
        yield return Wait.RealSeconds(CloseSeconds);
        _mouth.Active = false;
    }
}
