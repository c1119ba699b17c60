/*
 * Draws the advice page for one item on sale: a row of party faces, a table of what would change,
 * and a line on what has to go. Show takes the item and the members it helps, picks the Wearer and
 * rebuilds the faces; ChooseWearer moves the choice to another face and raises WearerChanged. Both
 * end in ShowWearer, which redraws everything that depends on the member. The faces and _members
 * share one order, so an index means the same in both.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The page of something to wear that is for sale: whom it would make better, and what it would change for the chosen one.</summary>
public sealed class ShopAdvice : Component
{
    /// <summary>
    /// From the centre of one face to the next; with faces 36 wide this leaves a gap of 5.
    /// </summary>
    private const float FaceStep = 41;
    private const int MostRows = 4;
    private const float NodSeconds = 0.35f;

    private static readonly Vector2 FaceSize = new(36, 33);

    private readonly Vector2 _size;
    private readonly Sprite _icon = new("", new(26, 26)) { Name = "Icon", Depth = 2 };
    private readonly Line _name;
    private readonly Line _description;
    private readonly Line _better;
    private readonly Line _wearerName;
    private readonly Line _instead;
    private readonly Line _unchanged;
    private readonly List<Label> _captions = [];
    private readonly SceneObject _faces = new("Faces");
    private readonly FittingTable _table;
    private readonly KeyTag _key = new();
    /// <summary>
    /// In the order of the faces, helped members first. Click delegates and face names carry
    /// indices into it, so it may change only together with the faces.
    /// </summary>
    private readonly List<PlayerCharacter> _members = [];
    private Item? _item;
    /// <summary>
    /// The player's own pick, stored with the item it was made for. Looking at another item ignores
    /// it without clearing it, so the pick is back when the first item is shown again.
    /// </summary>
    private (Item Item, PlayerCharacter Member)? _chosen;

    public ShopAdvice(Vector2 size)
    {
        _size = size;
        // Positions count from the middle of the page with y upwards. For a height of 200, top is
        // 100, the faces lie at 34 and the last line at -91.
        var (left, top) = (-size.X / 2, size.Y / 2);
        Object.Attach(Skin.Frame(Skin.Page, size.X, size.Y));
        Object.Attach(new HitBox());
        _icon.Position = new(left + 23, top - 17);
        Add(_icon);
        _name = Add(new Line { Name = "ItemName", FontSize = Skin.HeadingText + 1, Pivot = new(0, 0.5f), Position = new(left + 45, top - 11.5f), Size = new(size.X - 53, 15), Depth = 2 });
        _description = Add(new Line { Name = "Description", FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.SoftInk, Pivot = new(0, 0.5f), Position = new(left + 45, top - 27.1f), Size = new(size.X - 53, 19.5f), Depth = 2 });
        _better = Add(new Line { Name = "BetterFor", FontSize = Skin.SmallText, Colour = Skin.SoftInk, Pivot = new(0, 0.5f), Position = new(left + 10, top - 42.1f), Size = new(100, 10), Depth = 2 });
        Add(_key);
        Object.Add(_faces);
        _faces.Position = new(0, top - 66);
        Add(new Sprite(Sprite.Plain, new(size.X - 14, 12)) { Name = "Band", Colour = Colour.Hex("F0DDB4"), Position = new(0, top - 92) });
        _wearerName = Add(new Line { Name = "Wearer", FontSize = Skin.SmallText, Colour = Skin.SoftInk, Pivot = new(0, 0.5f), Position = new(left + 12, top - 92), Size = new(90, 11), Depth = 2 });
        // Captions are anchored at their right end and measured from the right edge, so the extra
        // ThenWidth puts this one a column further left than the next.
        Caption("Shop_Now", 49.5f + FittingTable.ThenWidth);
        Caption("Shop_Then", 49.5f);
        _table = Add(new FittingTable(size.X - 14, MostRows, hasDifference: true) { Position = new(0, top - 105) });
        _unchanged = Add(new Line("Shop_ChangesNothing") { Name = "Unchanged", FontSize = Skin.SmallText, Colour = Skin.SoftInk, Pivot = new(0, 0.5f), Position = new(left + 12, top - 105), Size = new(size.X - 24, 11), Depth = 2 });
        _instead = Add(new Line { Name = "Instead", FontSize = Skin.SmallText, Colour = Skin.SoftInk, Pivot = new(0, 0.5f), Position = new(left + 10, -top + 9), Size = new(size.X - 20, 12), Depth = 2 });

        void Caption(string key, float fromRight) => _captions.Add(Add(
            new Line(key) { FontSize = Skin.SmallText, Colour = Skin.SoftInk, Pivot = new(1, 0.5f), Position = new((size.X / 2) - fromRight, top - 92), Size = new(37, 11), Depth = 2 }));
    }

    /// <summary>Another one was chosen.</summary>
    public event Action? WearerChanged;

    /// <summary>Who would put it on; none as long as it helps nobody.</summary>
    public PlayerCharacter? Wearer { get; private set; }

    public IEnumerable<SimpleButton> Buttons => _faces.AllBelow<SimpleButton>(hiddenToo: false);

    /// <summary>Of whoever would put it on.</summary>
    public SimpleButton? Chosen => Wearer is { } wearer ? FaceOf(wearer)?.Find<SimpleButton>() : null;

    public void Show(Item item, IReadOnlyList<PlayerCharacter> helped)
    {
        // An earlier pick counts only for the same item and while that member is in the party; it
        // may be somebody the item does not help. Otherwise the first of the helped is taken, so
        // the caller's order decides. This has to be settled before AddFace, which rings the
        // Wearer.
        Wearer = _chosen is { } chosen && chosen.Item == item && Party.Current.Players.Values.Contains(chosen.Member) ? chosen.Member
            : helped.Count > 0 ? helped[0] : null;
        _item = item;
        (_icon.Picture, _icon.Thing, _name.Text) = (item.SpriteName, item.Name, item.ItemName(1));
        _description.Text = item.Description ?? "";
        _better.Text = Texts.Current.Get(helped.Count > 0 ? "Shop_BetterFor" : "Shop_BetterForNobody");
        _members.Clear();
        // Each member appears once: for a party of A, B and C where only C is helped, the row
        // reads C, A, B.
        _members.AddRange([.. helped, .. Party.Current.Players.Values.Where(member => !helped.Contains(member))]);
        _faces.DestroyAllChildren();
        for (var i = 0; i < _members.Count; i++)
            AddFace(_members[i], i, helped.Contains(_members[i]));
        ShowWearer();
    }

    public void ChooseWearer(int index)
    {
        // An index outside the row, or a call before the first Show, changes nothing.
        if (_members.ElementAtOrDefault(index) is not { } member || _item is not { } item)
            return;
        (Wearer, _chosen) = (member, (item, member));
        // Only the rings are switched, so the button that was just pressed or focused lives on;
        // Show would destroy it.
        foreach (var face in _faces.Children)
            face.Child("Ring")?.Active = face.Name == NameOf(index);
        ShowWearer();
        // Raised last, so that listeners find Wearer and the page already up to date.
        WearerChanged?.Invoke();
    }

    /// <summary>For keys: the thing stays in focus.</summary>
    public void ChooseNextWearer() => ChooseWearer((Wearer is null ? 0 : _members.IndexOf(Wearer) + 1) % Math.Max(1, _members.Count));

    /// <summary>The chosen one has it now, or it is another day: whoever gains most is chosen again.</summary>
    public void ForgetChoice() => _chosen = null;

    /// <summary>The face of somebody, to which a bought thing flies.</summary>
    public SceneObject? FaceOf(PlayerCharacter member) => _members.IndexOf(member) is >= 0 and var index ? _faces.Child(NameOf(index)) : null;

    /// <summary>Got something nice.</summary>
    public void Nod(PlayerCharacter member)
    {
        if (FaceOf(member) is not { IsActiveInScene: true } face)
            return;
        // Faces rest at y 0. Taking the present height instead would leave a face too low when a
        // new nod interrupts an old one.
        var place = face.Position with { Y = 0 };
        face.StopTweens();
        // Two dips of 3 in one run: at a share of 0.25 and 0.75 the sine is 1 or -1 and the face
        // is lowest, at 0, 0.5 and 1 it is back in place.
        Scene.Current.Tweens.Start(face, NodSeconds, share => face.Position = place - new Vector2(0, 3 * MathF.Abs(MathF.Sin(share * 2 * MathF.PI))), realTime: true);
    }

    /// <summary>
    /// The link between an index in _members and its face: AddFace gives the name, ChooseWearer and
    /// FaceOf look it up. Index 0 is "For 1".
    /// </summary>
    private static string NameOf(int index) => $"For {index + 1}";

    private void ShowWearer()
    {
        // When nobody is helped and nobody was picked, the first member is still compared, so the
        // table has somebody to speak of. Wearer itself stays null, and the line at the foot is
        // worked out from Wearer.
        var looked = Wearer ?? _members.FirstOrDefault();
        _wearerName.Text = looked?.CharacterName(1) ?? "";
        // Stands 20 behind the printed name. The name's width is capped at its box of 90, so a
        // longer one, which would print at 120, still puts the key at 110.
        _key.Show(ControllerSelector.Instance.Initialized ? InputEvents.CharacterSheet : "", _wearerName.Position + new Vector2(Math.Min(_wearerName.PrintedSize.X, _wearerName.Size.X) + 20, -6)); // for another one
        _table.Show(_item, looked, ItemComparison.AtBest(_item, looked));
        _unchanged.Active = _table.IsEmpty; // such as a second one of what is worn already
        _captions.ForEach(caption => caption.Active = !_table.IsEmpty);
        var worn = ItemComparison.AtBest(_item, Wearer)?.Worn ?? [];
        // Whoever has no room for all of it reads what matters most.
        var hands = HandsOf(_item, worn);
        // From the fullest wording to the shortest: held count with what goes, what goes alone,
        // then a part of that, at last only the note on hands. When a hand gets free, that note is
        // preferred to the list of things.
        string[] texts = [$"{Held(_item)} {Instead(_item, worn)}".Trim(), Instead(_item, worn), FreesHand(_item, worn) ? hands : GoneFor(worn), hands];
        foreach (var text in texts)
        {
            // The text must be set before Fits can measure it. If none fits, the last wording
            // stays.
            _instead.Text = text;
            if (_instead.Fits)
                break;
        }
    }

    /// <summary>How many of it lie in the bag, which nobody wears.</summary>
    internal static string Held(Item? item) =>
        item is not null && Bag.Current.ItemInventory.GetValueOrDefault(item) is > 0 and var count ? Texts.Current.Get("Shop_Held", parameters: count) : "";

    /// <summary>What has to go for it; nothing for free places.</summary>
    internal static string Instead(Item? item, IEnumerable<Item> worn)
    {
        var text = GoneFor(worn);
        // The note on hands is added only when something worn has to go; a two-handed thing for
        // empty hands gives an empty text.
        return text.Length > 0 && HandsOf(item, worn) is { Length: > 0 } hands ? $"{hands} {text}" : text;
    }

    private static string HandsOf(Item? item, IEnumerable<Item> worn) =>
        item is { IsTwoHanded: true } ? Texts.Current.Get("Shop_BothHands") : FreesHand(item, worn) ? Texts.Current.Get("Shop_HandFree") : "";

    /// <summary>
    /// True when a thing that is not two-handed takes the place of a two-handed one.
    /// </summary>
    private static bool FreesHand(Item? item, IEnumerable<Item> worn) => item is { IsTwoHanded: false } && worn.Any(static old => old.IsTwoHanded);

    private static string GoneFor(IEnumerable<Item> worn)
    {
        // Things of the same name become one entry with a count: two equal rings and a sword give
        // two entries, the first counted as 2.
        var gone = worn.GroupBy(static old => old.Name).Select(static alike => alike.ToList()).ToList();
        if (gone.Count == 0)
            return "";
        var names = gone.Select(static alike => alike[0].CountedName(alike.Count));
        // The wording depends on whether the bag has room for all the displaced things together,
        // not for each one alone.
        return Texts.Current.Get(Bag.Current.CanAddMultipleItemsToInventory([.. worn]) ? "Shop_Instead" : "Shop_InsteadStash", parameters: Helper.Listed(names));
    }

    private void AddFace(PlayerCharacter member, int index, bool isHelped)
    {
        var face = new SimpleButton { Name = NameOf(index), KeepsColours = true, HighlightOnPress = false, HoverAsClick = true };
        face.Position = new(CenteringLayoutGroup.PlaceOf(index, _members.Count, FaceStep), 0);
        face.Add(Skin.Frame(Skin.SlotSelected, FaceSize.X + 6, FaceSize.Y + 5)).Name = "Ring";
        // Relies on Wearer being set already; afterwards ChooseWearer moves the ring.
        face.Object.Child("Ring")?.Active = member == Wearer;
        face.Add(new Sprite($"ui-stage-{member.CharacterClass.ClassSprite}-small", FaceSize) { IsGrey = !isHelped });
        face.Object.Attach(new HitBox(FaceSize));
        var head = new HeadIcon(27) { Position = new(0, 0.5f) };
        head.Setup(member);
        // Lifts all layers of the head above the stage picture, which was added before it.
        WidgetTools.RaiseDepths(head.Object, 1);
        // Uses "or", so a layer that Setup already made grey stays grey for a helped member too.
        foreach (var layer in head.Object.AllBelow<Sprite>())
            layer.IsGrey |= !isHelped;
        face.Add(head);
        if (isHelped)
            face.Add(new Sprite("icon_up", new(11, 11)) { Name = "Better", Depth = 4, Position = new(13, 12) });
        // The index is fixed here, which holds because Show rebuilds the faces whenever it
        // reorders _members.
        face.SetClickDelegate(nameof(ChooseWearer), this, index);
        _faces.Add(face.Object);
    }
}
