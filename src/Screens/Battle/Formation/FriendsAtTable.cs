/*
 * Places the battle's friends at the table's edges when a fight begins, and lets a friend's figure
 * hop when it acts. Wake subscribes to both events and Destroyed unsubscribes, so that they no
 * longer call a destroyed component. Hop finds the figure by the name Seat gave it.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Those who came to help stand at the edge of the table, outside the formation.</summary>
public sealed class FriendsAtTable : Component
{
    private const float FigureScale = 0.8f;
    private const float Middle = 30; // what they throw leaves their hands
    private const float RiseSeconds = 0.25f;
    private const float HopHeight = 9;
    private const float HopSeconds = 0.35f;

    // Feet: first left, then right.
    private static readonly Vector2[] Places = [new(-236, -18), new(236, -18)];

    public override void Wake()
    {
        var battle = BattleEvents.Current;
        battle.Begun += Seat;
        battle.FriendActs += Hop;
    }

    public override void Destroyed()
    {
        var battle = BattleEvents.Current;
        battle.Begun -= Seat;
        battle.FriendActs -= Hop;
    }

    private void Seat()
    {
        // Zip ends with the shorter list, so friends beyond the second get no place.
        foreach (var (friend, place) in (BattleManager.Instance?.Friends ?? []).Zip(Places))
        {
            // Already seated in an earlier fight; going on would add a second figure.
            if (friend.Object.Parent == Object)
                continue;
            friend.Object.SetParent(Object);
            friend.Position = place + new Vector2(0, Middle);
            var figure = friend.Add(new Sprite(friend.Picture)
            {
                Name = "Figure", Pivot = new(0.5f, 0), Position = new(0, -Middle), Scale = new(FigureScale, 0), FlipX = place.X < 0,
            });
            figure.Object.ScaleTo(new(FigureScale), RiseSeconds, Ease.BackOut);
        }
    }

    private static void Hop(FriendCharacter friend)
    {
        // The sine lifts the figure from -30 to -21 halfway and back to -30.
        if (friend.Object.Child("Figure") is { } figure)
            Scene.Current.Tweens.Start(figure, HopSeconds, share => figure.Position = new(0, (HopHeight * MathF.Sin(share * MathF.PI)) - Middle));
    }
}
