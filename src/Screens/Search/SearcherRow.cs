using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One who looks around, with the chance to find a clue. The die falls in the place of its picture; the number stays beside the target.</summary>
public sealed class SearcherRow : Component
{
    public const float Step = 27;

    private const float HeadHeight = 28;

    private static readonly Vector2 Size = new(150, 24.5f);

    private static readonly Vector2 BesideDie = new(74, 0);
    private static readonly Vector2 BesideBar = new(70, 0);

    private readonly FaceRow _faces = new(74, depth: 1, hasGroove: true) { Name = "Faces", Position = new(-4, 0) };
    private readonly Line _chance;
    private readonly Line _bonus;

    public SearcherRow(PlayerCharacter member, float chance)
    {
        Member = member;
        Name = $"Searcher {member.Name}";
        Object.Attach(Skin.Frame(Skin.Row, Size.X, Size.Y));
        Add(new HeadIcon(HeadHeight) { Border = 0.8f, Position = new(-60, 3) }).Setup(member);
        Add(_faces).Show(PartyDie.Sides + 1 - (int)MathF.Round(chance * PartyDie.Sides), PartyDie.Sides);
        _chance = Add(new Line { Text = Percent(chance), Pivot = new(1, 0.5f), Depth = 1 });
        _bonus = Add(new Line
        {
            Text = $"+{member.BonusToInvestigateRoll}", FontSize = Skin.SmallText, Colour = Skin.SoftInk,
            Pivot = new(1, 0.5f), Position = BesideDie - new Vector2(0, 5), Depth = 1,
        });
        State = SearcherState.Waits;
    }

    public PlayerCharacter Member { get; }

    /// <summary>Where the die lies, in the scene.</summary>
    public Vector2 DiePlace => Object.ToScene(new(-28, 0));

    /// <summary>Where a clue waits until all have looked, in the scene.</summary>
    public Vector2 CluePlace => Object.ToScene(new(62, 0));

    public SearcherState State
    {
        set
        {
            var looks = value == SearcherState.Looks;
            _faces.Active = value == SearcherState.Waits;
            _chance.Active = looks || value == SearcherState.Waits;
            _bonus.Active = looks && Member.BonusToInvestigateRoll > 0; // the die gets it when it lies still
            (_chance.FontSize, _chance.Position) = looks
                ? (Skin.SmallText, BesideDie + new Vector2(0, _bonus.Active ? 5 : 0))
                : (Skin.ButtonText, BesideBar);
        }
    }

    /// <summary>There is nothing left to have a chance of.</summary>
    public void Finish()
    {
        State = SearcherState.IsDone;
        if (Object.Child("Tick") is null)
            Add(new Sprite("icon_symbol_tick", new Vector2(16)) { Name = "Tick", Depth = 1, Position = new(58, 1) });
    }

    public static string Percent(float chance) => Texts.Current.Language.Percent($"{MathF.Round(chance * 100)}");
}
