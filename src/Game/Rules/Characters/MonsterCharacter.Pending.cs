/*
 * Holds members of monsters, party members and summons whose bodies do nothing but throw
 * NotImplementedException, so a call that reaches one of them breaks off there: it changes no
 * state, returns no routine to wait for and leaves its arguments unread.
 */
namespace FiveChairs.Game;

public partial class MonsterCharacter
{
    public virtual void InitializeMonster() => throw new NotImplementedException();

    public void SnapToSlot(MonsterManager.Place? slot = null) => throw new NotImplementedException();

    public void SetSpriteDark(bool dark) => throw new NotImplementedException();

    public IEnumerator<Wait> Attack(Character? victim) => throw new NotImplementedException();
}

public sealed partial class PlayerCharacter
{
    /// <summary>Takes cover; from a skill it doesn't end the turn.</summary>
    public void StartCover(bool endturn) => throw new NotImplementedException();

    public void ClearSummonedMinions() => throw new NotImplementedException();
}

public sealed partial class PlayerSummon
{
    public void Setup(Skill summonSkill) => throw new NotImplementedException();

    public IEnumerator<Wait> AttackRandomTarget() => throw new NotImplementedException();
}
