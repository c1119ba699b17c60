namespace FiveChairs.Screens;

/// <summary>Figures that strike, give way and fall, to look at.</summary>
internal static class FigureSetups
{
    private static MonsterManager Formation => MonsterManager.Current;

    private static MonsterCharacter FirstMonster => Formation.GetAllMonsters(includingDead: false)[0]; // each set-up has some

    [Setup("blow-at-party")]
    private static void ShowBlow() => BattlePhaseSetups.Fight(static () => FirstMonster.Run(FirstMonster.Attack(Party.Current.Players.Values[1])));

    [Setup("fall")]
    private static void ShowFall() => BattlePhaseSetups.Fight(static () => FirstMonster.ApplyDamage(9999, "hit", armorPiercing: true));

    /// <summary>Several numbers for one, shortly after each other.</summary>
    [Setup("numbers")]
    private static void ShowNumbers() => BattlePhaseSetups.Fight(static () =>
    {
        GameManager.Instance.Run(Count());

        static IEnumerator<Wait> Count()
        {
            IBattleMenu.Current?.Close();
            while (true)
            {
                foreach (var figure in Party.Current.Players.Values.Concat<Character>(Formation.GetAllMonsters(includingDead: false)))
                {
                    figure.ApplyDamage(62, armorPiercing: true);
                    figure.Heal(10);
                    figure.DamageMP(30);
                    figure.RecoverMana(20);
                }

                yield return Wait.Seconds(0.6f);
            }
        }
    });

    /// <summary>The leader whom a quest is about, though no boss by birth.</summary>
    [Setup("villain")]
    private static void ShowVillain()
    {
        QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest("C2MQ06_Battle")?.Copy();
        BattleSetups.Begin("Place_Cave", level: 8, "Caveman Leader");
    }

    /// <summary>How each kind of hit is taken, one after the other.</summary>
    [Setup("struck")]
    private static void ShowStruck() => BattlePhaseSetups.Fight(static () =>
    {
        GameManager.Instance.Run(Strike());

        static IEnumerator<Wait> Strike()
        {
            for (var family = EffectFamily.Blow; family < EffectFamily.Help; family++)
            {
                foreach (var figure in Formation.GetAllMonsters(includingDead: false).Concat<Character>(Party.Current.Players.Values))
                    FigureMotion.Of(figure)?.Struck(family);
                yield return Wait.Seconds(0.8f);
            }
        }
    });

    /// <summary>A boss comes to the table, loses half of its health, and falls.</summary>
    [Setup("boss")]
    private static void ShowBoss() => ShowBoss("Polite Mummy");

    /// <summary>The same with another, such as "boss:Deno Fevil".</summary>
    [Setup("boss:")]
    private static void ShowBoss(string name)
    {
        BattleSetups.Begin("Place_Cave", level: 12, "Goblin", name, "Goblin");
        GameManager.Instance.Run(Wound());

        static IEnumerator<Wait> Wound()
        {
            var boss = Formation.GetAllMonsters(includingDead: false).Find(static monster => monster.IsEndBoss)!; // seated above
            foreach (var share in (float[])[0.55f, 1])
            {
                yield return Wait.Until(static () => IBattleMenu.Current is PlayerBattleScreen { IsActiveInScene: true });
                yield return Wait.Seconds(0.5f);
                boss.ApplyDamage((int)(boss.MaxHP * share), "hit", armorPiercing: true);
                (BattleManager.Instance?.ActiveCharacter as PlayerCharacter)?.StartCover(endTurn: true);
                yield return Wait.Seconds(1);
            }
        }
    }

    /// <summary>The guards of a boss fall, and it steps forward.</summary>
    [Setup("boss-forward")]
    private static void ShowBossForward()
    {
        BattleSetups.Begin("Place_Cave", level: 12, "Goblin", "Polite Mummy", "Goblin", "Skeleton");
        GameManager.Instance.Run(Fell());

        static IEnumerator<Wait> Fell()
        {
            yield return Wait.Until(static () => IBattleMenu.Current is PlayerBattleScreen { IsActiveInScene: true });
            foreach (var guard in Formation.GetAllMonsters(includingDead: false).Where(static monster => monster.Name == "Goblin"))
                guard.ApplyDamage(9999, "hit", armorPiercing: true);
        }
    }

    /// <summary>The player aims at this monster, such as "aim:Polite Mummy".</summary>
    [Setup("aim:")]
    private static void ShowAim(string name)
    {
        Cheats.PlayersAlwaysGoFirst = true;
        BattleSetups.Begin("Place_Cave", level: 12, "Goblin", name);
        Party.Current.Players[0]?.Equip(GameLibrary.Instance.GetItem("Hunting Bow", doNotReturnPlaceHolder: true)!.Copy(), 0); // reaches everybody
        GameManager.Instance.Run(Aim());

        static IEnumerator<Wait> Aim()
        {
            yield return Wait.Until(static () => IBattleMenu.Current is PlayerBattleScreen { IsActiveInScene: true });
            yield return Wait.Seconds(0.5f);
            Scene.Current.Find<PlayerBattleScreen>()?.OnKeyPress(InputEvents.BattleAttack, true);
        }
    }

    /// <summary>A boss is hit, and resists what comes with the blow.</summary>
    [Setup("boss-resists")]
    private static void ShowBossResist()
    {
        BattleSetups.Begin("Place_Cave", level: 12, "Goblin", "Polite Mummy", "Goblin");
        GameManager.Instance.Run(Hit());

        static IEnumerator<Wait> Hit()
        {
            yield return Wait.Until(static () => IBattleMenu.Current is PlayerBattleScreen { IsActiveInScene: true });
            IBattleMenu.Current?.Close();
            var boss = Formation.GetAllMonsters(includingDead: false).Find(static monster => monster.IsEndBoss)!; // seated above
            boss.ApplyDamage(152, "hit", armorPiercing: true);
            boss.ShowThrow("Senses", boss.SavingThrow(AttributeRollType.Senses, SavedThrow.DieFaces));
        }
    }

    /// <summary>
    /// What a place does to a battle, such as "terrain:Loose Boulders".
    /// One monster has fallen, so that it can come back, another has an ailment.
    /// </summary>
    [Setup("terrain:")]
    private static void ShowTerrain(string name) => BattlePhaseSetups.Fight(() =>
    {
        var terrain = GameLibrary.Instance.TerrainEffects.Find(effect => effect.Name == name)
            ?? throw new ArgumentException($"There is no terrain \"{name}\"; see content/terrain");
        IBattleMenu.Current?.Close();
        var fallen = FirstMonster;
        fallen.ApplyDamage(9999, armorPiercing: true);
        fallen.DiedThisTurn = false;
        Condition.Create(FirstMonster, GameLibrary.Instance.Conditions[0], 2); // for the paper dragon to carry off
        GameManager.Instance.DelayedAction(Begin, 2f);

        void Begin()
        {
            BattleEvents.Current.TerrainAdded.Tell(listener => listener(terrain));
            GameManager.Instance.DelayedAction(Act, 3f); // by then all have seen the sign
        }

        void Act() => GameManager.Instance.Run(BattleManager.Instance!.ApplyTerrainEffect(terrain, isTutor: true)); // the fight has one
    });
}
