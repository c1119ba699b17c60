namespace FiveChairs.Screens;

// The portraits of all who fight, numbered by turn.
public sealed partial class HUD
{
    private const float PortraitSeconds = 0.1f;
    private const float SettleSeconds = 0.5f;

    // From the feet down to the middle of the plate. Behind it is closer, since those in front begin below.
    private const float BelowFrontRow = 11.5f;
    private const float BelowBackRow = 6.5f;

    // Right above the strip of the words.
    private const float LowestPlate = -9.5f;

    private static readonly int[] HealthBarWidths = [36, 42, 54, 96];

    private readonly HashSet<CharacterHUD> _inUse = [];

    // Numbered already, but still to come.
    private readonly HashSet<CharacterHUD> _arriving = [];
    private CharacterHUD? _acting;
    private bool _hidesMonsters;

    public void UpdateBattleHUDs(Character? activeCharacter)
    {
        if (BattleManager.Instance is not { } battle || !IsInBattle)
            return;
        _inUse.Clear();
        if (activeCharacter is not null)
            _acting = Portrait(activeCharacter);
        var number = 0;
        foreach (var character in battle.Initiative.Initiative)
        {
            if (!character.IsAlive())
                continue;
            var portrait = Portrait(character);
            if (character.IsDead || character.IsFeared)
            {
                if (character is PlayerCharacter)
                    Retire(PlayerHUDs[character.SeatIndex], character);
                continue;
            }

            if (portrait is null)
                continue;
            number++;
            if (_arriving.Contains(portrait))
                continue;
            portrait.Active = !_hidesMonsters || portrait is not MonsterHUD;
            _inUse.Add(portrait);
            portrait.UpdateInitiativeNumber(number, character.IsPlayer, portrait == _acting);
            if (portrait is MonsterHUD monster)
            {
                Place(monster, character);
            }
            else
            {
                PlayerHUDs[character.SeatIndex].HasNumber = true;
                portrait.UpdateHealth(character, -1);
                UpdateMP(character);
            }

            portrait.SetConditions(character);
            FigureMotion.AddTo(character);
        }

        HideMonsterHUDs(_inUse);
        HidePlayerInitiatives(_inUse);
    }

    // Those who act last come first.
    public IEnumerator<Wait> InitHUDs()
    {
        var order = (BattleManager.Instance?.Initiative.Initiative ?? []).AsEnumerable().Reverse().ToList();
        _arriving.UnionWith(MonsterHUDs);
        UpdateBattleHUDs(null);
        foreach (var character in order)
        {
            if (!character.IsPlayer && character != BattleManager.Boss) // it makes an entrance
                InitSpecificMonsterHUD(character);
            yield return Wait.Seconds(PortraitSeconds);
        }

        _arriving.Clear();

        if (!BattleManager.HasBoss) // it comes right now, and gives time enough
            yield return Wait.Seconds(SettleSeconds);
    }

    /// <summary>Sets one monster's portrait up again.</summary>
    public void InitSpecificMonsterHUD(Character? monster)
    {
        if (monster is null || monster.SeatIndex < 0 || monster.SeatIndex >= MonsterHUDs.Count)
            return;
        _arriving.Remove(MonsterHUDs[monster.SeatIndex]);
        UpdateBattleHUDs(null);
    }

    public void InitMonsterHUDs()
    {
        foreach (var place in Formation.PlacesLeftToRight)
            InitSpecificMonsterHUD(place.Monster);
        UpdateBattleHUDs(null);
    }

    /// <summary>Until they are shown again no news brings them back.</summary>
    public void ShowMonsterPortraits(bool areShown)
    {
        _hidesMonsters = !areShown;
        if (areShown)
            InitMonsterHUDs();
        else
            HideMonsterHUDs();
    }

    /// <summary>Hides all that aren't in the list.</summary>
    public void HideMonsterHUDs(IReadOnlySet<CharacterHUD>? hudsInUse = null)
    {
        foreach (var portrait in MonsterHUDs)
            portrait.Active &= hudsInUse is not null && hudsInUse.Contains(portrait);
    }

    public void HidePlayerInitiatives(IReadOnlySet<CharacterHUD>? hudsInUse = null)
    {
        foreach (var portrait in PlayerHUDs)
        {
            if (hudsInUse is null || !hudsInUse.Contains(portrait))
                portrait.UpdateInitiativeNumber(-1, true, false);
        }
    }

    /// <summary>Takes away all that only a battle shows.</summary>
    public void HideBattleHUD()
    {
        _kingBar.King = null;
        _acting = null;
        Light([]);
        _arriving.Clear();
        HideMonsterHUDs();
        HidePlayerInitiatives();
        PlayerHUDs.ForEach(static portrait => portrait.HasNumber = false);
        TerrainEffectHud.ClearAndHide();
    }

    public void AddTerrainEffect(TerrainEffect effect) => TerrainEffectHud.AddEffect(effect);

    public void RemoveTerrainEffect(TerrainEffect effect) => TerrainEffectHud.RemoveEffect(effect);

    public void ClearTerrainEffects() => TerrainEffectHud.ClearAndHide();

    private static void Retire(PlayerHUD portrait, Character member)
    {
        if (member.IsDead)
        {
            portrait.EnableInitiativeHighlight(false);
            portrait.ClearConditions();
        }
        else
        {
            portrait.Active = false;
        }
    }

    /// <summary>Puts the portrait at the monster's feet, wherever the table has it.</summary>
    private void Place(MonsterHUD portrait, Character monster)
    {
        var boss = BattleManager.Boss;
        if (boss is KingCookieSubCharacter { MainBoss: { } king })
            (_kingBar.King, _kingBar.Position) = (king, BossPlace);
        else if (monster == boss && !boss.IsKingCookie) // a piece of his that has only now come has no king yet
        {
            PlaceBoss(portrait, boss);
            return;
        }

        var width = HealthBarWidths[(int)monster.Size];
        portrait.SetWidth(width);
        portrait.IsImmortal = monster.Immortal;
        portrait.UpdateHealth(monster, width);
        var feet = Object.FromScene(monster.Object.ScenePosition);
        var below = monster.IsKingCookie || MonsterManager.IsInFrontRow(monster.SeatIndex) ? BelowFrontRow : BelowBackRow;
        portrait.Position = feet with { Y = Math.Max(feet.Y - below, LowestPlate) };
    }
}
