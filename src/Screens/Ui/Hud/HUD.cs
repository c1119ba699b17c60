using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Stands on "Panel-HUD": a portrait below each chair, one for each slot of the monsters, and the strip of the terrain. It keeps
/// them in step with the characters.
/// </summary>
public sealed partial class HUD : Component, IBattleView, IOnLanguageChange
{
    public static ScreenRow Row => new("Panel-HUD", ScreenList.HudDepth, static () => [new HUD()]);

    public const int BaseDepth = 57;
    public const int BattleDepth = 60;

    private const float PortraitHeight = -70;
    private const float PunchSeconds = 0.6f;

    private static readonly Vector2 PunchSize = new(0.2f);

    private Panel? _panel;

    public List<PlayerHUD> PlayerHUDs { get; } = new(Constants.MaxPlayerCharacters);

    public List<MonsterHUD> MonsterHUDs { get; } = new(Constants.MaxMonsters);

    public TerrainEffectHud TerrainEffectHud { get; } = new() { Active = false };

    /// <summary>One per chair, whether or not somebody sits there.</summary>
    public List<SimpleButton> PlayerButtons => PlayerHUDs.ConvertAll(static portrait => portrait.Button);

    /// <summary>None in games without screens.</summary>
    public static HUD? Instance => Scene.Current.Find<HUD>();

    private static GameManager Session => GameManager.Instance;

    private static MonsterManager Formation => MonsterManager.Current;

    private static bool IsInBattle => MasterManager.Instance is { IsInBattleMode: true };

    public override void Wake()
    {
        Scene.Current.Provide(this);
        Scene.Current.Provide<IBattleView>(this);
        _panel = Object.FindAbove<Panel>();
        Add(new FightStrip());
        Add(TerrainEffectHud);
        Add(_kingBar);
        for (var seat = 0; seat < Constants.MaxPlayerCharacters; seat++)
        {
            var x = Party.Current.Chairs.ElementAtOrDefault(seat)?.Position.X ?? 0;
            var portrait = Add(new PlayerHUD { Name = $"Portrait {seat + 1}", Position = new(x, PortraitHeight), Active = false });
            portrait.UpdateInitiativeNumber(-1, true, false);
            PlayerHUDs.Add(portrait);
            Add(new HidingSign(seat) { Position = portrait.Position + PlayerHUD.Plate });
        }

        for (var slot = 0; slot < Constants.MaxMonsters; slot++)
            MonsterHUDs.Add(Add(new MonsterHUD { Name = $"Foe {slot + 1}", Active = false }));
        Subscribe();
        HideEnergyCostIndicators();
    }

    public override void Activated() => UpdateHUD();

    /// <summary>Whose turn it is stays as it is.</summary>
    public void OnLanguageChange()
    {
        foreach (var member in Party.Current.Players.Values)
            UpdateLevel(member);
    }

    public override void Deactivated() => ClearXPBars();

    public override void Destroyed()
    {
        Unsubscribe();
        Scene.Current.Withdraw(this);
        Scene.Current.Withdraw<IBattleView>(this);
    }

    /// <summary>Shows everything anew.</summary>
    public void UpdateHUD()
    {
        SetDepth(IsInBattle ? BattleDepth : BaseDepth);
        PlayerHUDs.ForEach(static portrait => portrait.HasNumber = IsInBattle);
        SceneSubPanels.Instance?.HasRoomForMaster = !IsInBattle;
        if (IsInBattle)
            UpdateBattleHUDs(null);
        else
            HideBattleHUD();
        UpdatePlayerHuds();
    }

    public void SetDepth(int depth) => _panel?.Depth = depth;

    /// <summary>Refreshes the party's portraits, if there is a table to be seen.</summary>
    public static void UpdatePlayerHudVisibility() => HUD.Instance?.UpdatePlayerHuds();

    public void UpdatePlayerHuds()
    {
        for (var seat = 0; seat < PlayerHUDs.Count; seat++)
        {
            var member = Party.Current.Players[seat];
            PlayerHUDs[seat].Active = member is { IsFeared: false };
            if (member is not { IsFeared: false })
                continue;
            UpdateHP(member);
            UpdateMP(member);
            UpdateXPBar(member);
            UpdateConditions(member);
            UpdateLevel(member);
        }

        UpdatePlayerIndicators();
    }

    /// <summary>Makes all portraits of the party bounce.</summary>
    public void PunchPlayerHud()
    {
        foreach (var portrait in PlayerHUDs)
        {
            portrait.Object.StopTweens();
            portrait.Scale = Vector2.One;
            portrait.Object.PunchScale(PunchSize, PunchSeconds);
        }
    }

    public bool IsHudActive(Character? c) => c is not null && Portrait(c) is { Active: true };

    public void ClearConditions() => PlayerHUDs.ForEach(static portrait => portrait.ClearConditions());

    public void ClearXPBars() => PlayerHUDs.ForEach(static portrait => portrait.ClearXPBar());

    /// <summary>Whether the chairs can be pressed by way of their portraits.</summary>
    public void ActivateColliders(bool active) => PlayerHUDs.ForEach(portrait => portrait.CanBePressed = active);

    /// <summary>Where the icon of a condition is in the scene.</summary>
    public Vector2 GetIconPosition(Character character, Condition.ConditionType type) =>
        Portrait(character)?.GetConditionPosition(type) ?? character.Object.ScenePosition;

    /// <summary>Marks the cost of a skill on its user's portrait.</summary>
    public void UpdateEnergyCostIndicator(PlayerCharacter player, int manaCost) => GetHUD<PlayerHUD>(player)?.UpdateEnergyUsageIndicator(player, manaCost);

    public void HideEnergyCostIndicators() => PlayerHUDs.ForEach(static portrait => portrait.EnableHighlights(false));

    public void ShowTerrainEffectHud() => TerrainEffectHud.ToggleDescriptionContainer();

    /// <summary>The portrait of somebody who is at the table; allies that were called have none, nor have copies for previews.</summary>
    public T? GetHUD<T>(Character c)
        where T : CharacterHUD => c switch
        {
            PlayerSummon => null,
            PlayerCharacter => Party.Current.Players[c.SeatIndex] == c ? PlayerHUDs[c.SeatIndex] as T : null,
            _ => Formation.GetMonster(c.SeatIndex) == c ? MonsterHUDs[c.SeatIndex] as T : null,
        };

    /// <summary>In the scene. A picture may have some air over the head.</summary>
    public Vector2 TopOf(Character c) => c.Object.ToScene(c.LocalFXPos - new Vector2(0, Math.Max(0, c.Sprite?.Data?.Offset.Y ?? 0)));

    private CharacterHUD? Portrait(Character c)
    {
        var portraits = c is PlayerCharacter ? (IReadOnlyList<CharacterHUD>)PlayerHUDs : MonsterHUDs;
        return c.SeatIndex >= 0 && c.SeatIndex < portraits.Count ? portraits[c.SeatIndex] : null;
    }
}
