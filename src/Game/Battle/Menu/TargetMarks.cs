/*
 * Lays arrows over the characters who can be chosen, monsters first and then the party. Show gives
 * each one the next index, and Mark reuses the arrow at that index or adds one when the list is
 * too short. Arrows keep their place until the next call of Show.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>An arrow over everybody who can be picked now.</summary>
public sealed class TargetMarks : Component
{
    private const float OverBar = 4;
    private const float OverHead = 2;

    // Higher up, the commands would hide the mark of whoever sits in the middle.
    private const float HighestOverParty = -97;

    private readonly List<TurnMarker> _marks = [];

    private static GameManager Session => GameManager.Instance;

    public void Show(bool monsters, bool party, bool dead)
    {
        var used = 0;
        if (monsters)
        {
            foreach (var place in Session.MonsterManager.GetTargetableMonsterSlots())
            {
                if (place.Monster is { IsDead: false, Targetable: true } monster)
                    Mark(used++, monster, OverBar, "battle_target");
            }
        }

        foreach (var member in party ? Session.Players.Values : [])
        {
            // The dead parameter lets in the fallen, but a feared member gets no mark either way.
            if (!member.IsFeared && (!member.IsDead || dead))
                Mark(used++, member, OverHead, "battle_friend");
        }

        // After five marks, a call that needs two switches off indices 2 to 4.
        for (; used < _marks.Count; used++)
            _marks[used].Active = false;
    }

    private void Mark(int index, Character target, float over, string picture)
    {
        // Indices come without gaps, so the list is never more than one arrow short.
        if (index == _marks.Count)
            _marks.Add(Add(new TurnMarker(picture) { Name = "Mark" }));
        _marks[index].Picture = picture;
        var top = HUD.Instance?.TopOf(target) ?? target.Object.ToScene(target.LocalFXPos);
        var place = Object.FromScene(top + new Vector2(0, over));
        // Only party marks are capped: -90 is lowered to -97, while -110 stays.
        _marks[index].Position = target is PlayerCharacter ? place with { Y = Math.Min(place.Y, HighestOverParty) } : place;
        _marks[index].Active = true;
    }
}
