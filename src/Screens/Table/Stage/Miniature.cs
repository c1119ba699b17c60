namespace FiveChairs.Screens;

/// <summary>A party member as a small figure on the board; whoever has fallen is a gravestone there, too.</summary>
public sealed class Miniature(PlayerCharacter member) : Component
{
    private const float HeadHeight = 34;
    private const float Border = 0.9f; // else it would sink into the sheet
    private const float StoneHeight = 28;

    private readonly HeadIcon _head = new(HeadHeight) { Border = Border, Position = new(0, HeadHeight / 2) };
    private readonly Sprite _stone = new("tabletop_playerdeath_06", new(StoneHeight)) { Name = "Fallen", Pivot = new(0.5f, 0), Depth = 1 };
    private bool? _isDead;

    public override void Wake()
    {
        Add(new Sprite("base") { Scale = new(0.7f) });
        Add(_head);
        Add(_stone);
        EachFrame();
    }

    public override void EachFrame()
    {
        if (_isDead == member.IsDead)
            return;
        _isDead = member.IsDead;
        _head.Setup(member); // the dead are grey
        (_head.Active, _stone.Active) = (!member.IsDead, member.IsDead);
    }
}
