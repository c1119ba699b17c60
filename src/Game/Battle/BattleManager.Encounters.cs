namespace FiveChairs.Game;

// Battles that nobody planned: ambushes, disturbed rests, dungeon rooms.
public sealed partial class BattleManager
{
    private const float HiddenSeconds = 1;
    private const float DifficultyPerMonster = 0.15f;

    /// <summary>From the attack until the attackers are seen.</summary>
    public bool IsAmbushing { get; set; }

    /// <summary>An ambush; see <see cref="RandomEncounter"/>.</summary>
    public void StartRandomEncounter(string arrivingAt, float targetDifficulty) => Run(RandomEncounter(arrivingAt, targetDifficulty));

    /// <summary>Fights monsters of the current place that match this share of the party's strength. <see cref="Outcome"/> tells how it went.</summary>
    /// <param name="arrivingAt">Where the party was on its way to; empty when nowhere.</param>
    public IEnumerator<Wait> RandomEncounter(string arrivingAt, float targetDifficulty)
    {
        yield return Wait.For(Encounter(() => Ambush(targetDifficulty)));
        // The party gets there, however the ambush ended.
        if (arrivingAt.Length > 0)
            QuestBook.Current.CurrentQuest?.ArrivingAt(arrivingAt);
    }

    /// <summary>What falls upon a party on the road or in its tents: a tenth to half of its strength.</summary>
    public IEnumerator<Wait> ChanceEncounter(string arrivingAt) => RandomEncounter(arrivingAt, Dice.Rules.Next(1, 6) / 10f);

    /// <summary>Fights a number of monsters that follows from the difficulty.</summary>
    public IEnumerator<Wait> DungeonRandomEncounter(float targetDifficulty) => Encounter(() =>
    {
        var monsters = MonstersHere();
        var draws = targetDifficulty > 0 ? (int)MathF.Round(targetDifficulty / DifficultyPerMonster) : 1;
        draws += Dice.Rules.Next(1, 3);
        for (var i = 0; i < draws && monsters.Count > 0; i++)
            Formation.AddMonster(Dice.Rules.Pick(monsters)); // whoever finds no room stays away
    });

    private static List<Character> MonstersHere() => Journey.Current.CurrentPlace?.GetMonsters() ?? [];

    private static void Ambush(float targetDifficulty)
    {
        var able = Party.Current.PlayersAlive();
        var place = Journey.Current.CurrentPlace;
        var power = BattleDifficulty.GetPartyPowerLevel() * targetDifficulty * (1 + (0.1f * able)) * (1 + ((place?.PowerLevelModifier ?? 0) * able));
        var atLeast = place is { IsDungeon: true } ? 2 : 1;
        var monsters = MonstersHere().ConvertAll(static monster => (Template: monster, Power: PowerOf(monster)));
        var weaker = monsters.FindAll(monster => monster.Power < power);
        if (weaker.Count == 0)
        {
            for (var i = 0; i < atLeast && monsters.Count > 0; i++)
                Formation.AddMonster(monsters.MinBy(static monster => monster.Power).Template);
            return;
        }

        var gathered = 0f;
        while ((gathered < power || Formation.MonstersAlive < atLeast) && Formation.MonstersAlive < Formation.TrueMaxMonsterCount)
        {
            var fitting = weaker.FindAll(static monster => Formation.CanAddMonster(monster.Template as MonsterCharacter, createBattle: false));
            if (fitting.Count == 0)
                return;
            var next = Dice.Rules.Pick(fitting);
            Formation.AddMonster(next.Template);
            gathered += next.Power;
        }
    }

    // Whoever left the game in the middle of an attack comes back to the same ones.
    private static bool MeetAgain()
    {
        var here = MonstersHere();
        List<Character> before = [.. (SaveManager.Campaign?.Attackers ?? []).Select(name => here.Find(monster => monster.Name == name)).OfType<Character>()];
        before.ForEach(static monster => Formation.AddMonster(monster));
        return before.Count > 0;
    }

    // A template knows neither its skills nor its health; only a monster made from it does.
    private static float PowerOf(Character template)
    {
        var monster = template.Copy();
        (monster as MonsterCharacter)?.InitializeMonster();
        return monster.PowerLevel;
    }

    private IEnumerator<Wait> Encounter(Action gather)
    {
        if (InBattle || IsAmbushing)
        {
            Log.Warning("A battle runs already; nobody else attacks");
            yield break;
        }

        Outcome = BattleOutcome.None;
        if (Party.Current.PlayersAlive() == 0)
            yield break; // nobody falls upon those who lie on the floor
        Formation.Reset();
        if (!MeetAgain())
            gather();
        SaveManager.Campaign?.Attackers = Formation.GetAllMonsters(includingDead: false).ConvertAll(static monster => monster.Name);
        Formation.UpdateAllPositions(sort: true);
        if (Formation.MonsterCount == 0)
        {
            Log.Error("Tried to start random encounter with zero monster");
            Formation.Reset();
        }
        else
        {
            MediaLibrary.PlayBattleMusic(IsHard ? BattleMusic.Hard : BattleMusic.Easy);
            var monsters = Formation.GetAllMonsters(includingDead: false);
            monsters.ForEach(static monster => monster.EnableSprites(false));
            IsAmbushing = true;
            TableState.Current?.IsAvailable = false; // a dungeon sets him free again unless an ambush is under way
            yield return Wait.Seconds(HiddenSeconds);
            IsAmbushing = false;
            if (Formation.MonstersAlive > 0) // else the player has left the campaign
            {
                monsters.ForEach(static monster => monster.EnableSprites(true));
                yield return Wait.For(BattleMode(isQuestBattle: false, 0));
            }
        }

        TableState.Current?.IsAvailable = true;
    }
}
