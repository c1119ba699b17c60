using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Lies at a monster's feet in battle.</summary>
public sealed partial class MonsterHUD : CharacterHUD
{
    private const float BarHeight = 7;
    private const float NumberSize = 14;
    private const float Frame = 4;
    private const float TokenSize = 12.5f;
    private const float TokenStep = 14;
    private const float TokenLift = 3; // clear of the bar's frame
    private const float PaleAlpha = 0.6f;
    private const float PaleSeconds = 0.15f;

    private Label? _left;

    public MonsterHUD()
        : base(new Sprite(Sprite.Empty) { Name = "Background" }, 0, BarHeight, Bar.Foe)
    {
        Background.Object.Attach(new HitBox());
        Background.Object.Attach(new Hint(DescribeHealth));
        Initiative.Size = new(NumberSize);
    }

    /// <summary>Bars of big monsters are longer.</summary>
    public void SetWidth(int width)
    {
        _frame?.Active = false;
        // Number and bar together have their middle here.
        SetBar(new(width, BarHeight), new((NumberSize / 2) - 1, 0));
        Initiative.Size = new(NumberSize);
        Initiative.Position = new((width * -0.5f) - 1, 0);
        TurnHighlight.Size = new(width + NumberSize + Frame, NumberSize + Frame);
    }

    /// <summary>Nothing hurts it at the moment.</summary>
    public bool IsImmortal { set => Health.Foreground.Picture = value ? Bar.Immortal : IsBoss ? "boss-bar-fill" : Bar.Foe; }

    /// <summary>Out of reach: its plate goes pale with it.</summary>
    public bool IsPale
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (var part in Object.AllBelow<Sprite>())
            {
                part.IsGrey = value;
                part.AlphaTo(value ? PaleAlpha : 1, PaleSeconds);
            }
        }
    }

    /// <summary>Whoever aims at it sees what it has left, beside what he would do.</summary>
    public bool TellsHealth
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value && !IsBoss) // its frame always has it
                _left ??= Add(new Line { Name = "Left", FontSize = Skin.SmallText, Position = Health.Position, Depth = 5 }.OnPicture());
            _left?.Active = value && !IsBoss; // it may have served somebody small before
            if (CharacterRef is { } monster)
                ShowNumbers(monster);
        }
    }

    protected override float ConditionSize => TokenSize;

    // One row on the bar's right end, growing to the left; a boss's hangs below.
    protected override Vector2 PlaceOf(int n, int count) => new(
        Background.Position.X + ((Background.Size.X - TokenSize) / 2) - (n * TokenStep),
        (((Background.Size.Y + TokenSize) / 2) + TokenLift) * (IsBoss ? -1 : 1));

    private void SetBar(Vector2 size, Vector2 place)
    {
        Background.Size = Health.Background.Size = Health.Foreground.Size = HealthHighlight.Foreground.Size = size;
        Background.Position = Health.Position = place;
    }
}
