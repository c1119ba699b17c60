/*
 * Runs a crowd from right to left and, halfway, throws the called monster into the first free
 * slot. Listen ties the base class's callback to the battle's SummonCharacter event, and PlayFor
 * stages the arrival of the monster it is given. That monster joins the formation only after its
 * picture has landed; without a free slot or a table the crowd just runs past.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A crowd on a pull-strip runs across the table and throws one of its own into the first free place.</summary>
public sealed class MobCustomAnimationEffect : AnnouncedEffect
{
    private const float RunSeconds = 2;
    private const float UpAndDownSeconds = 0.8f;
    private const float PeakHeight = 50;
    private const float Outside = 420;
    private const float Ground = -62;
    private const int CrowdDepth = 90;

    protected override void Listen(BattleManager battle, Action<Character?> call)
    {
        battle.SummonCharacter += call;
        Finally(() => battle.SummonCharacter -= call);
    }

    protected override IEnumerator<Wait> PlayFor(MonsterCharacter called)
    {
        var crowd = Add(new Prop("fx-mob") { Depth = CrowdDepth, Position = new(Outside, Ground) }).OnFoot();
        crowd.MoveTo(new(-Outside, Ground), RunSeconds, Ease.Linear);
        // Twelve sways of 2 / 12 = 0.17 s fill the whole run.
        for (var i = 0; i < 12; i++)
            crowd.TurnTo(i % 2 == 0 ? 3 : -3, 0.08f).GrowTo(new Vector2(1, i % 2 == 0 ? 1.06f : 0.95f), 0.08f).After(RunSeconds / 12);
        // At half time the even run from 420 to -420 has reached 0, where the thrown picture
        // starts.
        yield return Wait.Seconds(RunSeconds / 2);

        var formation = MonsterManager.Current;
        if (formation.FirstFreeSlot is >= 0 and var free && formation.Table is { } table)
        {
            // Goes from the table's coordinates through the scene's to this object's, in which the
            // thrown prop moves.
            var place = Object.FromScene(table.Object.ToScene(formation.PlacesInFillOrder[free].SeenAt));
            var thrown = Add(new Prop($"{called.SpriteName}-idle-1") { Depth = CrowdDepth + 1, Position = new(0, Ground + 30) }).OnFoot();
            thrown.Leap(place, PeakHeight, UpAndDownSeconds).TurnTo(360, UpAndDownSeconds, Ease.Linear);
            yield return Wait.Seconds(UpAndDownSeconds);
            formation.AddMonsterMidBattle(called);
            // The picture stays until the frame is over, so the place doesn't look empty between
            // it and the real monster.
            yield return Wait.EndOfFrame;
            thrown.Leave();
            if (formation.LastAddedMonster is { } newcomer)
            {
                var spot = At(newcomer);
                spot.Puff(spot.Foot + new Vector2(-16, 6), new(-12, 10), 0.7f);
                spot.Puff(spot.Foot + new Vector2(16, 6), new(12, 10), 0.7f);
            }
        }

        yield return Wait.Seconds(0.3f);
        End();
    }
}
