/*
 * Lays a board with a moon and a count of turns over one seat's plate. Each frame a monitor reads
 * the Fear of whoever sits there, and a change switches the board and rewrites its text.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>In the place of the health of somebody who hides under the table: in how many turns he is back.</summary>
public sealed class HidingSign : Component
{
    private const float SignRoom = 22;

    private readonly SceneObject _board = new("Hiding") { Active = false };
    private readonly Label _turns = new Line
    {
        FontSize = Skin.SmallText, MaxLines = 2,
        Position = new((SignRoom / 2) - 1, 0), Size = PlayerHUD.PlateSize - new Vector2(SignRoom + 8, 6), Depth = 1,
    }.OnPicture();
    private readonly ValueChangeMonitor<int> _left;

    /// <summary>
    /// The seat is looked up at each check, so a change of member is noticed too. An empty seat or
    /// a dead member counts as 0.
    /// </summary>
    public HidingSign(int seat) => _left = new(() => Party.Current.Players[seat] is { IsDead: false } member ? member.Fear : 0);

    public override void Wake()
    {
        Object.Add(_board);
        var size = PlayerHUD.PlateSize;
        _board.Add(Skin.Frame(Skin.DarkPanel, size.X, size.Y));
        _board.Add(new Sprite("skill-moon-violet", new Vector2(17)) { Position = new((SignRoom - size.X) / 2, 0), Depth = 1 });
        _board.Add(_turns);
        _left.ValueChanged += (_, turns) =>
        {
            // At 2 the board shows, at 0 it goes. Only this child is switched, since the sign
            // itself must go on checking.
            _board.Active = turns > 0;
            _turns.Text = Texts.Current.Get("Battle_Hiding", Texts.DefaultSheet, turns);
        };
    }

    public override void EachFrame() => _left.CheckChanged();
}
