namespace FiveChairs.Game;

/// <summary>A boss too big for one slot: it brings its body piece by piece, phase after phase.</summary>
public sealed partial class KingCookieBossCharacter : MonsterCharacter
{
    public void SpawnNextPhase() => throw new NotImplementedException();
}
