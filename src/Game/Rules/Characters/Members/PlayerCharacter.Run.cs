using System.Numerics;

namespace FiveChairs.Game;

public sealed partial class PlayerCharacter
{
    private const float SingleDieSeconds = 0.4f;

    /// <summary>What the quest of the fight is about from which nobody runs.</summary>
    private const string FightOfTheStory = "brfight";

    private static readonly Vector2 ChickenRuns = new(-5 * Units.World, 2.5f * Units.World);

    public void StartRun() => _command = Run(RunAway());

    /// <summary>The party flees. Members who stumble are hit first.</summary>
    private IEnumerator<Wait> RunAway()
    {
        BattleManager.Instance?.ReseedDice();
        var chicken = CreateEffect("chicken", loop: true);
        chicken?.Position += new Vector2(0, 30);
        _triedToRun = true;
        TableState.Current?.IsFleeing = true;
        if (IPartyDice.Current is { } dice)
        {
            var bonuses = Party.Current.GetBonusesToEscapeRoll();
            yield return Wait.For(dice.RollPartyDicesDamageWhenFailed(AttributeRollType.Body, bonuses, SingleDieSeconds, useLabelEffects: true));
        }

        if (GameManager.Instance.IsInCutScene && QuestBook.Current.CurrentQuest?.What == FightOfTheStory)
        {
            yield return Wait.For(StayForTheStory(chicken));
        }
        else
        {
            this.DelayedAction(MediaLibrary.PlayChickenSound, 1.1f);
            // The news of the escape pauses the game; the chicken is gone all the same.
            chicken?.Object.MoveBy(ChickenRuns, 1.8f, Ease.Linear, realTime: true);
            if (chicken is not null)
                Scene.Current.Tweens.Start(chicken, 2, static _ => { }, realTime: true).Landed = chicken.Destroy;
            TableState.Current?.RunFromBattle = true;
        }

        TableState.Current?.IsFleeing = false;
        EndTurn = true;
    }

    /// <summary>One fight of the story can't be left: the monster fetches the chicken back.</summary>
    private static IEnumerator<Wait> StayForTheStory(ShownEffect? chicken)
    {
        const float leap = 0.25f;
        var monster = Formation.GetMonster(0);
        if (chicken is not null)
        {
            var start = chicken.Position;
            var peak = new Vector2(start.X / 2, start.Y + Math.Abs(start.X / 2));
            yield return Wait.For(chicken.Object.JumpToPosition(start, peak, new(0, start.Y), leap, leap));
            yield return Wait.Seconds(0.5f);
        }

        monster?.CreateEffect("skill-fx/antiragequit");
        chicken?.Destroy();
        yield return Wait.Seconds(0.25f);
        ITalk.Current?.ShowRandomChat(ChatCategory.AntiRageQuit);
        yield return Wait.Seconds(1);
        BattleEvents.Current.PhaseChanged.Tell(static listener => listener());
    }
}
