/*
 * Writes a member's name on the ribbon of a window and keeps an arrow button on either side of it.
 * The constructor makes the arrows once; Show then sets the text, lets the window refit its ribbon
 * and places the arrows by the new width, so it has to run again when another member is shown.
 */
namespace FiveChairs.Screens;

/// <summary>The name of a member on the ribbon of its window, between the arrows that lead to the neighbours.</summary>
public sealed class MemberTitle : Component
{
    private const float NothingThere = 0.25f;
    private const float Narrowest = 109;

    private readonly WindowFrame _window;

    /// <param name="previous">Methods of the screen by name.</param>
    public MemberTitle(WindowFrame window, Component screen, string previous, string next)
    {
        _window = window;
        Position = new(0, window.Position.Y + (window.Size.Y / 2) - 3);
        Arrows = [AddArrow("Previous", "ui-arrow", screen, previous), AddArrow("Next", "ui-arrow-right", screen, next)];
    }

    public IReadOnlyList<SimpleButton> Arrows { get; }

    public void Show(PlayerCharacter member)
    {
        _window.Title.Text = member.CharacterName(1);
        _window.Activated(); // the ribbon fits the name
        // Half the ribbon plus 18, but at least 109: a ribbon 200 wide puts the arrows at 118, one
        // 160 wide would give 98 and gets 109.
        var x = Math.Max(Narrowest, (_window.Ribbon.Size.X / 2) + 18);
        (Arrows[0].Position, Arrows[1].Position) = (new(-x, 0), new(x, 0));
        // Without a MasterManager there is nobody to cycle to. The arrows then keep their place,
        // but are disabled and faded.
        var canCycle = MasterManager.Instance is { } master && Helper.CanCyclePlayer(master.LastSelectedChair);
        foreach (var arrow in Arrows)
        {
            arrow.IsEnabled = canCycle;
            foreach (var part in arrow.Object.AllBelow<Sprite>())
                part.Alpha = canCycle ? 1 : NothingThere;
        }
    }

    private SimpleButton AddArrow(string name, string picture, Component screen, string method)
    {
        var arrow = Add(new SimpleButton("", screen, method) { Name = name, Look = ButtonLook.Brown, Size = Skin.SquareButton });
        arrow.Add(new Sprite(picture, new(14, 14)) { Position = new(0, 1.5f), Depth = 1 });
        return arrow;
    }
}
