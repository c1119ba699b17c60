using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Who is hurt and who has fallen, where the table with the party's own cards is out of sight.</summary>
public sealed class PartyHealth : Component
{
    private const float CardWidth = 74;
    private const float CardHeight = 26;
    private const float Step = CardWidth + 3;
    private const float HeadHeight = 24;
    private const float BarWidth = 42;

    private readonly List<Card> _cards = [];

    public PartyHealth() => Name = "Party's health";

    public override void Activated()
    {
        _cards.ForEach(static card => card.Object.Destroy());
        _cards.Clear();
        foreach (var member in Party.Current.Players.Seated)
            _cards.Add(Add(new Card(member) { Position = new((_cards.Count + 0.5f) * Step, 0) }));
    }

    public override void EachFrame() => _cards.ForEach(static card => card.Refresh());

    private sealed class Card : Component
    {
        private readonly PlayerCharacter _member;
        private readonly HeadIcon _head = new(HeadHeight) { Position = new(-22, 1) };
        private readonly Sprite _stone = new("tabletop_playerdeath_06", new Vector2(20)) { Name = "Fallen", Depth = 1, Position = new(-22, 0), Active = false };
        private readonly ProgressBar _bar = new(new Vector2(BarWidth, 9), Skin.BarBack, Bar.Health) { Name = "Health", Depth = 2, Position = new(11, 0) };
        private readonly Label _number = Label.Of("").OnPicture();
        private (int Health, int Most, bool IsDead)? _shown;

        public Card(PlayerCharacter member)
        {
            _member = member;
            Name = member.Name;
            var plate = Add(Skin.Frame(Skin.DarkPanel, CardWidth, CardHeight));
            plate.Object.Attach(new HitBox()); // no press goes through to the rooms
            plate.Object.Attach(new Hint(() => (member.CharacterName(1), $"[icon_health] {NumberText.Of(member.ShownHp)}/{NumberText.Of(member.MaxHP)}")));
            WidgetTools.RaiseDepths(Add(_head).Object, 1);
            Add(_stone);
            Add(_bar);
            (_number.FontSize, _number.Depth, _number.Position) = (Skin.SmallText, 5, _bar.Position);
            Add(_number);
        }

        public void Refresh()
        {
            var now = (_member.ShownHp, _member.MaxHP, _member.IsDead);
            if (_shown == now)
                return;
            if (_shown?.IsDead != _member.IsDead)
            {
                _head.Setup(_member);
                WidgetTools.RaiseDepths(_head.Object, 1);
            }

            _shown = now;
            _head.Active = !_member.IsDead;
            _stone.Active = _member.IsDead;
            _bar.Value = _member.MaxHP > 0 ? Math.Clamp((float)_member.ShownHp / _member.MaxHP, 0, 1) : 0;
            _bar.Foreground.Picture = Bar.OfHealth(_bar.Value);
            _number.Text = NumberText.Of(_member.ShownHp);
        }
    }
}
