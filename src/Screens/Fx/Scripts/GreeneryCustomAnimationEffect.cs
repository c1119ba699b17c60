using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Tall grass slides along the table's edge while the table breathes in and out. It needs nobody to begin.</summary>
public sealed class GreeneryCustomAnimationEffect : ScriptedEffect
{
    private const float BreathSeconds = 0.55f;
    private const float Depth = 0.035f;
    private const float UnitsASecond = 55;
    private const float Between = 44;

    // Between the bars of the first row and the heads of the party: nothing that counts is hidden.
    private const float Ground = -73;
    private const int PropDepth = 90;

    protected override bool StartsItself => true;

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        var room = new RoomLayers();
        Finally(room.Restore);
        var seconds = Settings.HowMany * BreathSeconds;
        var count = Dice.Looks.Range(12, 15);
        for (var i = 0; i < count; i++)
        {
            var x = (Between * (i - (count / 2f))) + Dice.Looks.Range(-12, 12);
            var grass = Add(new Prop("fx-grass") { Depth = PropDepth }).OnFoot();
            var ground = Object.FromScene(new(x, Ground));
            (grass.Position, grass.Scale) = (ground, new(Dice.Looks.Range(0.26f, 0.38f)));
            grass.Pop(0.3f).MoveTo(ground + new Vector2(UnitsASecond * seconds, 0), seconds, Ease.Linear);
            grass.TurnTo(6, seconds / 2, Ease.SineInOut).After(seconds / 2).TurnTo(-6, seconds / 2, Ease.SineInOut).After((seconds / 2) - 0.2f).Fold(0.2f);
        }

        for (var passed = 0f; passed < seconds; passed += Clock.Current.GameDelta)
        {
            room.Resize(1 + (Depth * (1 - MathF.Cos(passed / BreathSeconds * MathF.Tau)) / 2));
            yield return Wait.NextFrame;
        }

        room.Restore();
        End();
    }
}
