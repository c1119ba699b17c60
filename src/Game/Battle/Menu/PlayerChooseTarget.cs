using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Tells the player whom to pick, and what it would do; everyone who can be picked gets a mark.</summary>
public sealed class PlayerChooseTarget : Component, ITargetPrompt
{
    public const int BalloonDefaultWidth = 160;

    private const float Height = 34;
    private const float CancelWidth = 15;
    private const float TextMargin = 26;
    private const float AboveCard = 68;

    private static readonly Vector2 Place = new(0, -52);

    private readonly Sprite _balloon = Skin.Frame(Skin.Balloon, BalloonDefaultWidth, Height);
    private readonly Label _targetLabel = Skin.Literal("", Skin.HeadingText);
    private readonly Label _dmgLabel = Skin.Literal("", Skin.BodyText);
    private readonly TargetMarks _marks = new();
    private CloseButton? _button;

    public override void Wake()
    {
        _balloon.Object.Attach(new HitBox());
        Add(_balloon).Name = "Balloon";
        _balloon.Add(_targetLabel).Depth = 1;
        _balloon.Add(_dmgLabel).Depth = 1;
        _button = _balloon.Add(new CloseButton(this, nameof(Cancel)) { Name = "Cancel" });
        Add(_marks);
    }

    public bool IsShown => Active;

    private string TargetText
    {
        set
        {
            _targetLabel.Text = value;
            Widen(_targetLabel);
        }
    }

    private string DamageText
    {
        set
        {
            _dmgLabel.Text = value;
            Widen(_dmgLabel);
            _targetLabel.Position = _targetLabel.Position with { Y = value.Length == 0 ? 0 : 6 };
            _dmgLabel.Position = _targetLabel.Position with { Y = -7 };
        }
    }

    private static PlayerBattleScreen? Menu => Scene.Current.Find<PlayerBattleScreen>();

    public void SetupForAttack(int min, int max)
    {
        Menu?.ShowBar(false);
        Show(Place, canCancel: true, "NewBattle_Target_Enemy", Texts.Current.Get("ChooseTarget_Damage", Texts.DefaultSheet, $"{min} - {max}"));
        _marks.Show(monsters: true, party: false, dead: false);
    }

    public void SetupForSkill(Skill skill)
    {
        if (!skill.IsTargetable)
            return;
        var forFriends = skill.TargetsParty;
        var place = SkillCard.Place + new Vector2(0, AboveCard);
        Show(place, canCancel: false, forFriends ? "NewBattle_Target_Friendly" : "NewBattle_Target_Enemy", forFriends ? "" : skill.DescriptionDamage);
        _marks.Show(monsters: !forFriends || skill.TargetsAny, party: forFriends || skill.TargetsAny, skill.CanTargetDead);
    }

    public void SetupForItem(Item item)
    {
        var raises = item.GetIntAttribute(ItemAttributeType.Resurrect) > 0;
        var atEnemies = item.TargetType == ItemTargetType.TargetEnemies;
        var key = atEnemies ? "NewBattle_Target_Enemy" : raises ? "ChooseTarget_AllyDead" : "NewBattle_Target_Friendly";
        Show(Place, canCancel: true, key, item.UseDescription.Replace("\n", " · ", StringComparison.Ordinal));
        _marks.Show(atEnemies, !atEnemies, raises);
    }

    /// <summary>Gives the choice up: whoever waits for it sees the prompt gone.</summary>
    public void Cancel()
    {
        if (Menu is { } menu)
        {
            if (menu.IsSkillConfirmWindowActive)
                menu.CancelUseSkill();
            else if (IsShown)
                menu.CancelAttack();
        }

        Messenger.Send(new MessageChoosePlayer(-1));
        Hide();
    }

    public void Hide() => Active = false;

    private void Show(Vector2 place, bool canCancel, string key, string damage)
    {
        Active = true; // builds itself first
        _balloon.Size = new(BalloonDefaultWidth, Height);
        _balloon.Position = place;
        _button?.Active = canCancel;
        _targetLabel.Position = _dmgLabel.Position = new Vector2(canCancel ? -CancelWidth / 2 : 0, 0);
        TargetText = Texts.Current.Get(key);
        DamageText = damage;
        _button?.Position = new((_balloon.Size.X / 2) - CancelWidth, 0);
        _balloon.Scale = new(0.9f);
        _balloon.Object.ScaleTo(Vector2.One, 0.12f, Ease.BackOut, realTime: true);
    }

    private void Widen(Label label)
    {
        var width = label.PrintedSize.X + TextMargin + (_button is { Active: true } ? CancelWidth : 0);
        _balloon.Size = _balloon.Size with { X = Math.Max(_balloon.Size.X, width) };
    }
}
