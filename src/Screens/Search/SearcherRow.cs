using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One who looks around, with the chance to find a clue. The die falls in the chance's place.</summary>
public sealed class SearcherRow : Component
{
    public const float Step = 27;

    private const float HeadHeight = 28;

    private static readonly Vector2 Size = new(150, 24.5f);

    private readonly SceneObject _chance = new("Chance");

    public SearcherRow(PlayerCharacter member, float chance)
    {
        Member = member;
        Name = $"Searcher {member.Name}";
        Object.Attach(Skin.Frame(Skin.Row, Size.X, Size.Y));
        Add(new HeadIcon(HeadHeight) { Border = 0.8f, Position = new(-60, 3) }).Setup(member);
        Object.Add(_chance);
        _chance.Add(new FaceRow(74, depth: 1, hasGroove: true) { Position = new(-4, 0) }).Show(PartyDie.Sides + 1 - (int)MathF.Round(chance * PartyDie.Sides), PartyDie.Sides);
        var text = _chance.Add(Skin.Literal(Percent(chance), Skin.ButtonText));
        (text.Pivot, text.Position, text.Depth) = (new(1, 0.5f), new(70, 0), 1);
    }

    public PlayerCharacter Member { get; }

    /// <summary>Where the die lies, in the scene.</summary>
    public Vector2 DiePlace => Object.ToScene(new(-28, 0));

    /// <summary>Where a clue waits until all have looked, in the scene.</summary>
    public Vector2 CluePlace => Object.ToScene(new(62, 0));

    public bool ShowsChance { set => _chance.Active = value; }

    /// <summary>There is nothing left to have a chance of.</summary>
    public void Finish()
    {
        ShowsChance = false;
        if (Object.Child("Tick") is null)
            Add(new Sprite("icon_symbol_tick", new Vector2(16)) { Name = "Tick", Depth = 1, Position = new(58, 1) });
    }

    public static string Percent(float chance) => Texts.Current.Language.Percent($"{MathF.Round(chance * 100)}");
}
