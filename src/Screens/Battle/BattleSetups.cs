namespace FiveChairs.Screens;

/// <summary>Fights to look at.</summary>
internal static class BattleSetups
{
    /// <summary>One on each chair.</summary>
    internal static readonly (string Person, string Class, string Race)[] Heroes =
    [
        ("Player-Rocker", "Class-Barbarian", "Race-Dwarf"),
        ("Player-Goth", "Class-Cleric", "Race-Elf"),
        ("Player-Jock", "Class-Knight", "Race-Human"),
        ("Player-Labrat", "Class-Mage", "Race-Whitebeard"),
        ("Player-Surfer", "Class-Hunter", "Race-Deepling"),
    ];

    /// <summary>A full party in the forest against bandits, a boar and a slime.</summary>
    [Setup("battle")]
    private static void ShowBattle() => Begin("Place_Forest", level: 4, "Bandit", "Bandit", "Boar", "Iron Boar", "Ooze");

    /// <summary>The same with something in every hand, clothes and trinkets.</summary>
    [Setup("battle-armed")]
    private static void ShowArmed()
    {
        string[][] things =
        [
            ["Firewood Axe", "Tower Door", "Knight in a Tin", "Copper Ring"],
            ["Star Wand", "Pot Lid", "Star Robe", "Reading Glasses", "Lucky Sock", "Bat Brooch"],
            ["Greatsword", "Itchy Jumper", "Woolly Scarf"],
            ["Knobbly Staff", "Dragonhide Coat", "Cork on a String", "Loaded Die"],
            ["Bread Knife", "Stop Sign", "Kimono"],
        ];
        Cheats.PlayersAlwaysGoFirst = true;
        ShowBattle();
        for (var seat = 0; seat < things.Length; seat++)
        {
            foreach (var name in things[seat])
            {
                var thing = GameLibrary.Instance.GetItem(name, doNotReturnPlaceHolder: false)?.Copy();
                Party.Current.Players[seat]?.Equipment.EquipItem(thing, -1, load: false, fromInventory: false);
            }
        }
    }

    /// <summary>Any monsters where they live: <c>--scene "fight:Bouncer,Card Sharp"</c>.</summary>
    [Setup("fight:")]
    private static void ShowFight(string monsters)
    {
        var names = monsters.Split(',');
        var home = GameLibrary.Instance.Places.Find(place => place.Monsters.Contains(names[0]));
        var level = GameLibrary.Instance.GetMonster(names[0])?.Level ?? 1;
        Begin(home?.Name ?? "Place_Forest", level, names);
    }

    /// <summary>The largest monster there is.</summary>
    [Setup("dragon")]
    private static void ShowDragon() => Begin("Place_Cave", level: 18, "Red Dragon");

    /// <summary>Fought within another game.</summary>
    [Setup("virtual-reality")]
    private static void ShowVirtualReality() => Begin("Place_Laboratory", level: 16, "VR Champion", "Pixel", "Blue Pixel");

    /// <summary>The one who guards the last page.</summary>
    [Setup("eye-lord")]
    private static void ShowEyeLord() => Begin("Place_Cave", level: 18, "Eye Lord");

    /// <summary>The boss who comes in pieces: his first course.</summary>
    [Setup("king-cookie")]
    private static void ShowKingCookie() => Begin("Place_BigTown", level: 13, "King Cookie");

    /// <summary>His last course: all of him.</summary>
    [Setup("king-cookie-whole")]
    private static void ShowWholeKing()
    {
        Cheats.PlayersAlwaysGoFirst = true;
        ShowKingCookie();
        GameManager.Instance.Run(Eat());

        static IEnumerator<Wait> Eat()
        {
            for (var course = 0; course < 2; course++)
            {
                yield return Wait.Seconds(5 + (4 * course));
                MonsterManager.Current.GetAllMonsters(includingDead: false).ForEach(static piece => piece.ApplyDamage(99999, armorPiercing: true));
            }
        }
    }

    /// <summary>His second course: somebody fresh from the oven stands before him.</summary>
    [Setup("king-cookie-helped")]
    private static void ShowHelpedKing()
    {
        Cheats.PlayersAlwaysGoFirst = true;
        ShowKingCookie();
        GameManager.Instance.Run(Call());

        static IEnumerator<Wait> Call()
        {
            yield return Wait.Seconds(5);
            var formation = MonsterManager.Current;
            formation.GetAllMonsters(includingDead: false).ForEach(static piece => piece.ApplyDamage(99999, armorPiercing: true));
            yield return Wait.Seconds(6);
            if (GameLibrary.Instance.GetMonster("Gingerbread") is { } helper)
                formation.AddMonsterMidBattle(helper, formation.TryGetFreeFrontRowSlot());
        }
    }

    /// <summary>His last course, with all the help that finds room.</summary>
    [Setup("king-cookie-crowd")]
    private static void ShowCrowdedKing()
    {
        ShowWholeKing();
        GameManager.Instance.Run(Call());

        static IEnumerator<Wait> Call()
        {
            yield return Wait.Seconds(17);
            var formation = MonsterManager.Current;
            while (GameLibrary.Instance.GetMonster("Gingerbread") is { } helper && formation.CanAddMonster("Gingerbread", createBattle: false))
                formation.AddMonsterMidBattle(helper, formation.TryGetFreeFrontRowSlot());
            foreach (var monster in formation.GetAllMonsters(includingDead: false))
                Condition.Create(monster, GameLibrary.Instance.FindCondition(Condition.ConditionType.Poison)!, 5);
        }
    }

    /// <summary>Three of the second largest kind.</summary>
    [Setup("giants")]
    private static void ShowGiants() => Begin("Place_Cave", level: 14, "Ogre", "Golem", "Lava Golem");

    /// <summary>As many as the table holds.</summary>
    [Setup("swarm")]
    private static void ShowSwarm() => Begin("Place_Graveyard", level: 8, [.. Enumerable.Repeat("Skeleton", 4), "Ghost", "Zombie", "Vampire Bat"]);

    /// <summary>Neighbours of one kind act together, as soon as the party hides.</summary>
    [Setup("volley")]
    private static void ShowVolley() => ShowVolley(string.Join(',', Enumerable.Repeat("Mushroom", 5)));

    /// <summary>The same with others: <c>--scene "volley:Deno Fevil"</c>.</summary>
    [Setup("volley:")]
    private static void ShowVolley(string monsters)
    {
        Cheats.PlayersAlwaysGoFirst = true;
        ShowFight(monsters);
        GameManager.Instance.Run(Hide());

        static IEnumerator<Wait> Hide()
        {
            for (var seat = 0; seat < Heroes.Length; seat++)
            {
                var member = Party.Current.Players[seat];
                yield return Wait.Until(() => IBattleMenu.Current is PlayerBattleScreen { IsActiveInScene: true } menu && menu.ActivePlayer == member);
                member?.StartCover(endTurn: true);
            }
        }
    }

    /// <summary>A full party at a place, with a campaign of its own.</summary>
    internal static void SeatParty(string place, int level)
    {
        var session = GameManager.Instance;
        SaveManager.Instance.CreateNewSave(0); // nobody answers a press on a chair without a campaign
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace(place, changeMusic: false);
        Journey.Current.FirstVisit = false; // then the terrain wouldn't act
        for (var chair = 0; chair < Heroes.Length; chair++)
        {
            if (Party.Current.CreateNewPlayer(Heroes[chair].Person, Heroes[chair].Class, Heroes[chair].Race, chair) is not { } member)
                continue;
            member.Level = level;
            while (member.Skills.Find(static skill => !skill.IsMaxLevel) is { } next && member.UpgradeSkill(next))
            {
            }

            member.FullHeal();
        }

        session.Run(Party.Current.EnableChairs(Heroes.Length, animate: false)); // in the main menu nobody could press them, nor a gravestone
    }

    internal static void Begin(string place, int level, params string[] monsters)
    {
        SeatParty(place, level);
        var formation = MonsterManager.Current;
        foreach (var monster in monsters)
        {
            if (GameLibrary.Instance.GetMonster(monster) is { } template)
                formation.AddMonster(template);
        }

        formation.UpdateAllPositions(sort: true);
        BattleManager.Instance?.StartBattle(0);
    }
}
