/*
 * Shows a column of cards, one for each seated member, with head, health and energy. Activated
 * throws the old cards away and builds new ones, and EachFrame lets each card compare its member
 * with what it last drew, so widgets are only touched after a change. DungeonScreen takes Buttons
 * into its focus list and treats a focus on them differently from one on a room.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Who is hurt and who has fallen, where the table with the party's own cards is out of sight. Pressed, they do what those do.</summary>
public sealed class PartyHealth : Component
{
    /// <summary>
    /// From the top of one card to the top of the next: with a height of 42 it leaves a gap of 10.
    /// </summary>
    private const float Step = 52;
    private const float HeadHeight = 43;
    private const float BarWidth = 55;

    private static readonly Vector2 CardSize = new(102, 42);
    private static readonly Vector2 HeadPlace = new(-31, 1);

    private readonly List<Card> _cards = [];

    public PartyHealth() => Name = "Party's health";

    /// <summary>
    /// The query runs whenever it is enumerated, so it gives the buttons of the present cards even
    /// after Activated has replaced them.
    /// </summary>
    public IEnumerable<SimpleButton> Buttons => _cards.Select(static card => card.Button);

    public override void Activated()
    {
        _cards.ForEach(static card => card.Object.Destroy());
        _cards.Clear();
        // The count is read before the new card joins the list, so the cards stand at 0, -52, -104
        // and so on downwards.
        foreach (var member in Party.Current.Players.Seated)
            _cards.Add(Add(new Card(member) { Position = new(0, -_cards.Count * Step) }));
        // The tag goes to the first member still standing, because the same key opens a living
        // member in DungeonScreen.PerformKey. If all have fallen there is no tag.
        if (_cards.Find(static card => !card.IsFallen) is { } first)
            KeyTag.AddForPad(first.Button, InputEvents.CharacterSheet);
        EachFrame(); // else the first picture shows empty cards
    }

    public override void EachFrame() => _cards.ForEach(static card => card.Refresh());

    private sealed class Card : Component
    {
        private readonly PlayerCharacter _member;
        private readonly HeadIcon _head = new(HeadHeight) { Position = HeadPlace };
        private readonly Sprite _stone = new("tabletop_playerdeath_06", new Vector2(36)) { Name = "Fallen", Depth = 1, Position = HeadPlace, Active = false };
        private readonly ProgressBar _bar = new(new Vector2(BarWidth, 11), Skin.BarBack, Bar.Health) { Name = "Health", Depth = 2, Position = new(20, 6) };
        private readonly ProgressBar _energy = new(new Vector2(BarWidth, 8), Skin.BarBack, Bar.Energy) { Name = "Energy", Depth = 2, Position = new(20, -8) };
        private readonly Label _number = new Line { FontSize = Skin.SmallText, Position = new(20, 6), Depth = 5 }.OnPicture();
        /// <summary>
        /// What the card shows now; null until the first Refresh, which therefore always draws.
        /// </summary>
        private (int Health, int Most, int Energy, int MostEnergy, bool IsDead)? _shown;

        public Card(PlayerCharacter member)
        {
            _member = member;
            Name = member.Name;
            var plate = Add(Skin.Frame(Skin.DarkPanel, CardSize.X, CardSize.Y));
            plate.Object.Attach(new HitBox()); // no press goes through to the rooms
            plate.Name = $"Card {member.SeatIndex + 1}";
            Button = plate.Object.Attach(new SimpleButton { KeepsColours = true });
            Button.SetClickDelegate(nameof(Open), this);
            // The text is given as a function, so it can be made from the numbers of the moment
            // and not from those at construction.
            plate.Object.Attach(new Hint(() => (member.CharacterName(1), Numbers)));
            WidgetTools.RaiseDepths(Add(_head).Object, 1);
            Add(_stone);
            Add(_bar);
            Add(_energy);
            Add(_number);
        }

        public SimpleButton Button { get; }

        public bool IsFallen => _member.IsDead;

        private string Numbers => $"[icon_health] {NumberText.Of(_member.ShownHp)}/{NumberText.Of(_member.MaxHP)} "
            + $"[icon_energy] {NumberText.Of(_member.ShownMp)}/{NumberText.Of(_member.MaxMP)}";

        public void Open() => MasterManager.Instance?.Chair(_member.SeatIndex);

        public void Refresh()
        {
            // The maxima belong to the comparison too: a higher MaxHP changes the bar even if the
            // health stays the same.
            var now = (_member.ShownHp, _member.MaxHP, _member.ShownMp, _member.MaxMP, _member.IsDead);
            if (_shown == now)
                return;
            // Null differs from both true and false, so the head is set up on the first call, and
            // later only when the member falls or rises again.
            if (_shown?.IsDead != _member.IsDead)
            {
                _head.Setup(_member);
                WidgetTools.RaiseDepths(_head.Object, 1);
            }

            _shown = now;
            _head.Active = !_member.IsDead;
            _stone.Active = _member.IsDead;
            // The cast keeps this from being a division of whole numbers: 30 of 40 gives 0.75 and
            // not 0. A maximum of zero gives an empty bar, and health beyond the maximum a full
            // one.
            _bar.Value = _member.MaxHP > 0 ? Math.Clamp((float)_member.ShownHp / _member.MaxHP, 0, 1) : 0;
            _energy.Value = _member.MaxMP > 0 ? Math.Clamp((float)_member.ShownMp / _member.MaxMP, 0, 1) : 0;
            // The picture depends on the share, so the value has to be set before.
            _bar.Foreground.Picture = Bar.OfHealth(_bar.Value);
            _number.Text = NumberText.Of(_member.ShownHp);
        }
    }
}
