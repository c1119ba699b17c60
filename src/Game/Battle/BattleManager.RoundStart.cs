/*
 * Two steps of a round's start, each a coroutine that the battle waits for. One counts down the
 * fear of the combatants and shows again those who reach zero; the other lets furniture throw
 * snowballs at living monsters, with one shared FurnitureCharacter as the thrower.
 */
namespace FiveChairs.Game;

// What else happens as a round begins.
public sealed partial class BattleManager
{
    private const float CalmSeconds = 0.25f;

    /// <summary>Stands in the battle for the things in the game room.</summary>
    private FurnitureCharacter Furniture => field ??= Add(new FurnitureCharacter { Name = "Furniture" });

    /// <summary>The frightened calm down.</summary>
    public IEnumerator<Wait> ApplyFearRecover()
    {
        var hasCalmed = false;
        foreach (var character in Initiative.Characters.Where(static character => character.IsFeared).ToList())
        {
            // Fear 2 becomes 1 and the character stays frightened; a round later it becomes 0 and
            // the character calms down.
            if (--character.Fear != 0)
                continue;
            hasCalmed = true;
            ITalk.Current?.RandomChat(ChatCategory.FearOff, 1, character.SeatIndex);
            FadeIn(character, CalmSeconds);
        }

        BattleEvents.Current.PresenceChanged.Tell(static listener => listener());
        // The pause is as long as the fade, and falls away when nobody calmed down or nobody is
        // watching.
        if (hasCalmed && IBattleView.Current is not null)
            yield return Wait.Seconds(CalmSeconds);
    }

    /// <summary>Some furniture throws snowballs.</summary>
    public IEnumerator<Wait> FurnitureRoundStart()
    {
        if (GoodieManager.Instance is not { } room)
            yield break;
        foreach (var piece in room.GetAllActiveGoodies())
        {
            // A piece with Bonus 0.3 throws only when the roll is below 0.3.
            if (piece.Stats.Type != ItemAttributeType.ThrowSnowball || Dice.Rules.Share() >= piece.Bonus)
                continue;
            // Without a living monster the later pieces have no target either, so the whole step
            // ends.
            if (GameLibrary.Instance.GetItemById("Snowball", doNotReturnPlaceHolder: false) is not { } snowball
                || Formation.GetRandomAliveMonster() is not { } victim)
            {
                Log.Error("Nullreference: Furniture unable to throw snowball");
                yield break;
            }

            // All pieces share this thrower, so it has to move to the piece before the effect
            // starts from it.
            Furniture.Object.ScenePosition = ITable.Current?.PlaceOf(piece) ?? default;
            MediaLibrary.PlayAudio("throw");
            victim.CreateEffect(snowball.EffectName, loop: true, caster: Furniture);
            yield return Wait.Seconds(snowball.PlayVFXInAdvance);
            // The flight was already started above, hence no effects here; the wait lets it play
            // before the hit counts.
            snowball.UseItem(Furniture, victim, showFX: false);
        }
    }
}
