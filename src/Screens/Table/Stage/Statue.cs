using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Whose statue it is.</summary>
public enum StatueOf
{
    Nobody,
    Brannoc,

    /// <summary>It has the hat and the hair of the first member, and no features yet.</summary>
    Unfinished,

    /// <summary>All who sit at the table.</summary>
    Party,
}

/// <summary>A plinth on the board, and who stands on it in stone.</summary>
public sealed class Statue(string plinth, StatueOf who) : Component
{
    private const float PlinthHeight = 14;
    private const float BrannocScale = 0.5f;
    private const float HeadHeight = 34;
    private const float GroupHeadHeight = 22;

    private static readonly Colour StoneColour = new(0.9f, 0.89f, 1);
    private static readonly Vector2[] Group = [new(0, 14), new(-15, 12), new(15, 12), new(-8, 0), new(8, 0)];

    private readonly Sprite _plinth = new(plinth) { Pivot = new(0.5f, 0) };
    private readonly SceneObject _stone = new("Stone") { Position = new(0, PlinthHeight - 1) };

    public override void Wake()
    {
        _plinth.Scale = new(who == StatueOf.Party ? 1.5f : 1, 1);
        Add(_plinth);
        Object.Add(_stone);
        Carve();
        Party.Current.PartyChanged += Carve;
    }

    public override void Destroyed() => Party.Current.PartyChanged -= Carve;

    private void Carve()
    {
        _stone.DestroyAllChildren();
        if (who == StatueOf.Brannoc)
            _stone.Add(new Sprite("npc_brannoc") { Pivot = new(0.5f, 0), Scale = new(BrannocScale), IsGrey = true, Colour = StoneColour });
        var (height, places) = who switch
        {
            StatueOf.Party => (GroupHeadHeight, Group),
            StatueOf.Unfinished => (HeadHeight, [Vector2.Zero]),
            _ => (0, []),
        };
        foreach (var (member, place) in Party.Current.Players.Values.Zip(places))
        {
            var head = _stone.Add(new HeadIcon(height)
            {
                Position = place + new Vector2(0, height / 2),
                IsStone = true, IsFaceless = who == StatueOf.Unfinished,
            });
            head.Setup(member);
            head.Tint(StoneColour);
        }

        WidgetTools.RaiseDepths(_stone, _plinth.Depth); // once it stands on the board, it lies higher than at first
    }
}
