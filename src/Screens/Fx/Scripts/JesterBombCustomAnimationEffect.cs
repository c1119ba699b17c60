/*
 * Turns the snowball's throw into a bomb with a joke before it. The base class's PlayBetween flies
 * the ball, hits and then calls Burst, so the overrides here need only change picture, family and
 * explosion.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A joke, a throw, and a bomb full of confetti.</summary>
public sealed class JesterBombCustomAnimationEffect : SnowballCustomAnimationEffect
{
    private static readonly string[] Confetti = ["gold", "violet", "red", "sky", "leaf"];

    protected override string Ball => "item-bomb";

    protected override EffectFamily Family => EffectFamily.Fire;

    protected override IEnumerator<Wait> PlayBetween(Spot spot, Character caster)
    {
        if (caster is MonsterCharacter jester && JokesOf(jester) is { } jokes && MasterManager.Instance is { } master)
        {
            // The flag is up just for the RandomChat call and is down again before the throw
            // begins.
            master.InBattleChat = true;
            ChatManager.Instance?.RandomChat(jokes, 1, jester.ChatIndex);
            master.InBattleChat = false;
        }

        // Without a yield of its own this method isn't an iterator: the joke is told when it is
        // called, not at the first step of the throw.
        return base.PlayBetween(spot, caster);
    }

    protected override void Burst(Spot spot, Vector2 place)
    {
        MediaLibrary.PlayAudio("explosion");
        spot.Put("fx-burst-gold", place, Spot.Layer.Behind, 1.5f * spot.Size).After(0.09f).Shrink(0.14f);
        foreach (var colour in Confetti)
            spot.Burst(place, colour, 5, 150);
        spot.Puff(place + new Vector2(-16, 0), new(-16, 18), 0.8f * spot.Size);
        spot.Puff(place + new Vector2(16, 4), new(18, 20), 0.7f * spot.Size);
    }

    /// <summary>
    /// Matches the exact name; a monster called anything else throws without a joke.
    /// </summary>
    private static ChatCategory? JokesOf(MonsterCharacter jester) => jester.Name switch
    {
        "Pestering Jester" => ChatCategory.PesteringJester,
        "Rival Jester" => ChatCategory.RivalJester,
        _ => null,
    };
}
