namespace FiveChairs.Game;

/// <summary>Somebody who stands at the edge of the table and helps. Nobody can hit him, and he has no turn.</summary>
/// <param name="throws">The picture of what flies at the monsters.</param>
/// <param name="serves">Or of what the party gets to eat.</param>
public sealed class FriendCharacter(string picture, string throws, string serves) : Character
{
    private const float FirstHit = 0.15f; // of the victim's health: he has announced it
    private const float Hit = 0.04f;
    private const float Meal = 0.12f;
    private const float FlightSeconds = 0.28f;

    private bool _hasThrown;

    public string Picture => picture;

    public override string CharacterName(int howMany) => Texts.Current.Has(picture, "Characters") ? Texts.Current.Get(picture, "Characters") : "";

    /// <summary>Once a round.</summary>
    public IEnumerator<Wait> Help()
    {
        if (serves.Length + throws.Length == 0)
            yield break; // being there is enough
        if (ChooseTarget() is not { } target)
            yield break; // nobody is hungry
        BattleEvents.Current.FriendActs.Tell(listener => listener(this));
        MediaLibrary.PlayAudio("throw");
        if (serves.Length > 0)
        {
            target.CreateEffect("item-fx/eat", caster: this)?.Thing = serves;
            target.HealShare(Meal, floaters: true);
            yield break;
        }

        target.CreateEffect("item-fx/thrown", caster: this)?.Thing = throws;
        yield return Wait.Seconds(FlightSeconds);
        target.ApplyDamage(Math.Max(1, (int)(target.MaxHP * (_hasThrown ? Hit : FirstHit))), armorPiercing: true, cause: this);
        _hasThrown = true;
    }

    private Character? ChooseTarget()
    {
        if (serves.Length > 0)
        {
            var wounded = Party.Current.GetAlivePlayers().Where(static member => member.HpTarget < member.MaxHP);
            return wounded.MinBy(static member => (float)member.HpTarget / member.MaxHP);
        }

        return _hasThrown
            ? MonsterManager.Current.GetRandomAliveMonster()
            : MonsterManager.Current.GetAllMonsters(includingDead: false).MaxBy(static monster => monster.MaxHP);
    }
}
