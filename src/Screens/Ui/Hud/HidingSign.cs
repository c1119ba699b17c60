using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Where the portrait of somebody was who hides under the table: in how many turns he is back.</summary>
public sealed class HidingSign(int seat) : Component
{
    private static readonly Vector2 Size = new(46, 20);

    private readonly SceneObject _board = new("Hiding") { Active = false };
    private readonly Label _turns = Skin.Literal("", Skin.HeadingText).OnPicture();
    private int _shown;

    public override void Wake()
    {
        Object.Add(_board);
        _board.Add(Skin.Frame(Skin.DarkPanel, Size.X, Size.Y));
        _board.Add(new Sprite("skill-moon-violet", new Vector2(15)) { Position = new(-10, 0), Depth = 1 });
        (_turns.Position, _turns.Depth) = (new(10, 0), 1);
        _board.Add(_turns);
    }

    public override void EachFrame()
    {
        var turns = Party.Current.Players[seat] is { IsDead: false } member ? member.Fear : 0;
        if (turns == _shown)
            return;
        _shown = turns;
        _board.Active = turns > 0;
        _turns.Text = $"{turns}";
    }
}
