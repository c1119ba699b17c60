using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A stall of the mall: a list at the left, the chosen thing on a poster at the right, and the button for it below.</summary>
public abstract class MallStall : GameScreen
{
    private const float RowGap = 4;
    private const float SideX = 156;
    private const float SideWidth = 224;
    private const float SideTop = 96;
    private const float ButtonY = -127;

    private const float ListBottom = -143.5f;

    private readonly List<MallRow> _rows = [];
    private ScrollView? _view;
    private MallPoster? _poster;
    private SimpleButton? _button;
    private SimpleButton? _talentButton;
    private string _selectedId = "";
    private bool _isBusy;

    /// <summary>The rows that can be chosen, also while they are out of sight.</summary>
    protected override int FirstFocus => Math.Max(0, _rows.FindIndex(row => row.Good.Id == _selectedId));

    protected IReadOnlyList<MallRow> Rows => _rows;

    /// <summary>The thing that is chosen when the stall opens; the first one without it.</summary>
    protected virtual string FirstChoice => "";

    /// <summary>The player only looked at something else meanwhile.</summary>
    public bool KeepsChoice { get; set; }

    protected MallGood? Selected => _rows.Find(row => row.Good.Id == _selectedId)?.Good;

    /// <summary>Other stalls in the same street have their buttons above the list.</summary>
    protected virtual bool HasNeighbours => true;

    /// <summary>Room between poster and button for something of the stall's own.</summary>
    protected virtual float ExtraHeight => 0;

    public override void Wake()
    {
        var room = new Rect(-268, ListBottom, 302, (HasNeighbours ? 73.5f : SideTop) - ListBottom);
        var page = Add(Skin.Frame(Skin.Page, room.Width, room.Height));
        page.Position = room.Centre;
        page.Object.Attach(new HitBox());
        _view = page.Add(new ScrollView(new(room.Width - 8, room.Height - 10)));
        page.Add(new Panel { Depth = MallScreen.StallDepth + 2 }).Add(new ScrollBar(_view));
        var posterHeight = SideTop - ButtonY - 21 - ExtraHeight;
        _poster = Add(new MallPoster(new(SideWidth, posterHeight)) { Name = "Poster", Position = new(SideX, SideTop - (posterHeight / 2)) });
        _button = Add(new SimpleButton("", this, nameof(ButtonPressed)) { Name = "Button-Buy", Size = new(SideWidth, 32), Position = new(SideX, ButtonY) });
        _talentButton = Add(new SimpleButton("", this, nameof(ShowTalent))
        {
            Name = "Button-Talent", Text = "?", Look = ButtonLook.Blue, Size = new(22, 22), Position = new(SideX - (SideWidth / 2) + 18, SideTop - 18),
        });
        WidgetTools.RaiseDepths(_talentButton.Object, 12); // over all that is on the poster
        if (ExtraHeight > 0)
            AddExtra(new(SideX, ButtonY + 18 + (ExtraHeight / 2)), SideWidth);
    }

    public override void Activated()
    {
        base.Activated();
        if (!KeepsChoice)
            _selectedId = FirstChoice;
        KeepsChoice = false;
        Refresh();
        _view?.Reset();
        if (_rows.Find(row => row.Good.Id == _selectedId) is { } row)
            _view?.CentreOn(row.Position);
    }

    /// <summary>The large button.</summary>
    public async Task ButtonPressed()
    {
        if (_isBusy || Selected is not { } good)
            return;
        _isBusy = true;
        try
        {
            var isDone = await Use(good);
            if (!IsActiveInScene)
                return;
            Refresh(); // also after a failure: it may be owned by now, or cost something else
            ControllerSelector.Instance.Reset();
            if (isDone)
                _poster?.Cheer();
        }
        finally
        {
            _isBusy = false;
        }
    }

    /// <summary>Explains what the one on offer can do by nature.</summary>
    public void ShowTalent()
    {
        if (Selected is { } good && TalentOf(good) is var (who, talent))
            PopupSkillDescription.Show(new() { Title = who, DescriptionTitle = talent.SkillName, Description = Markup.Strip(talent.Description) });
    }

    /// <summary>A row was pressed, or has the focus.</summary>
    public void Choose(string id)
    {
        if (id == _selectedId || _rows.Find(row => row.Good.Id == id) is not { } row)
            return;
        StatsCenter.MallStoreEvent("item_selected", id, "", "");
        Select(id);
        _view?.Reveal(row.Object.Get<HitBox>());
    }

    /// <summary>A category opens, or closes.</summary>
    public void Fold(string id)
    {
        Toggle(id);
        Refresh();
        ControllerSelector.Instance.Reset();
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.TabLeft:
                MallScreen.Instance?.Step(-1);
                break;
            case InputEvents.TabRight:
                MallScreen.Instance?.Step(1);
                break;
            case InputEvents.Confirm when ControllerSelector.Instance.CurrentSelection?.Find<MallRow>() is { Good.IsCategory: false }:
                _ = ButtonPressed();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    /// <summary>What is for sale now.</summary>
    protected abstract IEnumerable<MallGood> Goods();

    /// <summary>What the button says about the thing; empty hides it.</summary>
    protected abstract (string Caption, string Look) ButtonFor(MallGood good);

    /// <summary>Buys it, or does with it what the button says.</summary>
    /// <returns>Whether anything has changed.</returns>
    protected abstract Task<bool> Use(MallGood good);

    /// <summary>A friend or a people that comes with it, and what makes them special.</summary>
    protected virtual (string Who, Skill Talent)? TalentOf(MallGood good) => null;

    protected virtual void Toggle(string category)
    {
    }

    protected virtual void AddExtra(Vector2 place, float width)
    {
    }

    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. _rows.Select(static row => row.Button),
        .. Object.AllBelow<SimpleButton>(hiddenToo: false).Where(static button => button.IsEnabled && button.Find<MallRow>() is null),
        .. MallScreen.Instance?.TabButtons ?? [],
    ];

    /// <summary>Asks before diamonds are spent; false when there are too few.</summary>
    protected Task<bool> Confirm(string name, int price)
    {
        if (!Purse.Current.CanAffordHardCurrency(price))
        {
            Helper.ShowGetMoreDiamonds();
            return Task.FromResult(false);
        }

        var answer = new TaskCompletionSource<bool>();
        ScreenHelper.Instance.ShowPurchaseConfirmation(name, price, answer.SetResult);
        return answer.Task;
    }

    /// <summary>A price, red while it is too high.</summary>
    internal static string Diamonds(int price)
    {
        var number = Helper.NumberToHuman(price);
        return Texts.Current.Get("Mall_Price_Diamonds", parameters: Purse.Current.CanAffordHardCurrency(price) ? number : $"[8D2A3B]{number}[-]");
    }

    /// <summary>As the loot chests do it: green is what one has enough for.</summary>
    protected static string LookOfPrice(int price) => Purse.Current.CanAffordHardCurrency(price) ? ButtonLook.Green : ButtonLook.Brown;

    /// <summary>The middle of it can be seen.</summary>
    protected bool IsInView(MallRow row) => _view is not null && Math.Abs(row.Position.Y + _view.Content.Position.Y) < _view.ViewSize.Y / 2;

    /// <summary>Lays the list out anew, with the same thing chosen.</summary>
    protected void Refresh()
    {
        if (_view is null)
            return;
        var share = _view.Share;
        _view.Content.DestroyAllChildren();
        _rows.Clear();
        List<MallGood> goods = [.. Goods()];
        if (!goods.Exists(good => good.Id == _selectedId && !good.IsCategory))
            _selectedId = goods.Find(static good => !good.IsCategory)?.Id ?? "";
        var y = -3f;
        for (var i = 0; i < goods.Count; i++)
        {
            var good = goods[i];
            var height = good.IsCategory ? MallRow.CategoryHeight : MallRow.Height;
            var isOpen = good.IsCategory && i + 1 < goods.Count && !goods[i + 1].IsCategory;
            var row = new MallRow(good, isOpen || good.Id == _selectedId) { Position = new(-5, y - (height / 2)) };
            row.Button.SetClickDelegate(good.IsCategory ? nameof(Fold) : nameof(Choose), this, good.Id);
            row.Button.HoverAsClick = !good.IsCategory;
            _view.Content.Add(row.Object);
            _rows.Add(row);
            y -= height + RowGap;
        }

        _view.Content.Add(new Sprite(Sprite.Empty, new(MallRow.Width, 3 - y)) { Position = new(0, (y - 3) / 2) });
        _view.Share = share;
        Select(_selectedId);
    }

    private void Select(string id)
    {
        _selectedId = id;
        foreach (var row in _rows.Where(static row => !row.Good.IsCategory))
            row.IsSelected = row.Good.Id == id;
        _button?.Active = false;
        _talentButton?.Active = false;
        if (Selected is not { } good)
            return;
        _poster?.Show(good);
        _talentButton?.Active = TalentOf(good) is not null;
        var (caption, look) = ButtonFor(good);
        (_button!.Text, _button.Look, _button.Active) = (caption, look, caption.Length > 0); // made before there was anything to choose
        LeadToButton();
        Chosen(good);
    }

    // The nearest button may be a tab above, and on the way back another row, which would be chosen.
    private void LeadToButton()
    {
        if (_button is not { } button)
            return;
        foreach (var row in _rows)
        {
            FocusWay.From(row.Button).Right = button.Active ? button : null;
            if (row.Good.Id == _selectedId)
                FocusWay.From(button).Left = row.Button;
        }
    }

    /// <summary>It is on the poster now.</summary>
    protected virtual void Chosen(MallGood good)
    {
    }
}
