using System.Numerics;

namespace FiveChairs.Screens;

// A boss stands in the middle, larger than its helpers, who make room for it. Behind its guards it waits one step back.
public sealed partial class MonsterTable
{
    private const float LargeAsBoss = 1.4f;
    private const float BossFeet = -14;
    private const float GuardedBossFeet = 14;
    private const float BelowNamePlate = 122;
    private const int BossDepth = -2;
    private const int GuardedBossDepth = -6;
    private const float StepSeconds = 0.3f;

    // Helpers of the back row stand lower than usual, below the boss's plate.
    private const float RowBehindBoss = 52;
    private const float BesideBoss = 34;
    private const float BeforeBoss = 32;
    private const float HelperStep = 72;
    private const float OuterHelper = 208;

    // Beside a boss in pieces: clear of his body, and of an arm on each side.
    private const float BesidePieces = 78;
    private const float PieceStep = 36;

    private static MonsterManager Formation => MonsterManager.Current;

    /// <summary>Giants have the table to themselves.</summary>
    private static MonsterCharacter? Boss => BattleManager.Boss is { FillsScene: false, IsKingCookie: false } boss ? boss : null;

    public void Arrange()
    {
        if (Formation.PlacesInFillOrder[0] is { Monster: { IsKingCookie: true, IsDead: false } } middle)
        {
            foreach (var place in Formation.PlacesLeftToRight)
                place.Stand = place.Monster is { IsKingCookie: true } ? null : PlaceBesidePieces(place, place.Index - middle.Index);
            return;
        }

        var boss = Boss is { } leader ? Formation.GetSlotForMonster(leader) : null;
        if (boss is null && BattleManager.Instance is { InBattle: true })
            return; // it fell: the others stay where they are
        var last = Formation.PlacesLeftToRight.Count(static place => place.IsAvailable) - 1;
        foreach (var place in Formation.PlacesLeftToRight)
        {
            place.Stand = boss switch
            {
                null => null,
                _ when place == boss => PlaceOfBoss(place),
                _ => PlaceBeside(boss, place, last),
            };
        }
    }

    private static Vector2 PlaceOfBoss(MonsterManager.Place place) => new(0, IsGuarded(place) ? GuardedBossFeet : BossFeet);

    // In the order of the rules, so that those who shield each other stand side by side.
    private static Vector2 PlaceBeside(MonsterManager.Place boss, MonsterManager.Place place, int last)
    {
        var width = (boss.Monster?.Sprite?.Size.X ?? 0) * LargeAsBoss;
        var nearest = (width / 2) + (boss.IsInFrontRow ? BesideBoss : BeforeBoss);
        var way = place.Index - boss.Index;
        var steps = Math.Max(1, (way < 0 ? boss.Index : last - boss.Index) - 1);
        var step = Math.Min(HelperStep, (OuterHelper - nearest) / steps);
        return new(Math.Sign(way) * (nearest + ((Math.Abs(way) - 1) * step)), place.IsInFrontRow ? FrontRow : RowBehindBoss);
    }

    private static Vector2 PlaceBesidePieces(MonsterManager.Place place, int way) =>
        new(Math.Sign(way) * (BesidePieces + ((Math.Abs(way) - 1) * PieceStep)), place.IsInFrontRow ? FrontRow : BackRow);

    private static int DepthOfBoss(MonsterManager.Place place) => IsGuarded(place) ? GuardedBossDepth : BossDepth;

    private static float SizeOfBoss(MonsterCharacter boss, MonsterManager.Place place) =>
        boss.Sprite is { Size.Y: > 0 and var height } ? Math.Min(LargeAsBoss, (BelowNamePlate - PlaceOfBoss(place).Y) / height) : LargeAsBoss;

    private static bool IsGuarded(MonsterManager.Place place) => !Formation.IsOpenToAttack(place.Index);

    // Its last guard fell: nobody stands before it any more.
    private void LetBossForward()
    {
        if (Boss is not { } boss || Formation.GetSlotForMonster(boss) is not { Stand: { } stand } place || stand == PlaceOfBoss(place))
            return;
        var (from, size) = (boss.Position, boss.Scale);
        place.Stand = PlaceOfBoss(place);
        boss.SnapToSlot(place);
        Fit(boss, place);
        var (to, sizeThere) = (boss.Position, boss.Scale);
        (boss.Position, boss.Scale) = (from, size);
        boss.Object.MoveTo(to, StepSeconds);
        boss.Object.ScaleTo(sizeThere, StepSeconds);
    }
}
