using System.Numerics;

namespace FiveChairs.Screens;

// Left the codes, right the tables.
public sealed partial class FriendCodeScreen
{
    private const int LongestLetter = 1000; // of which the code is left
    private const float RowStep = 59;
    private const float LeftX = -158;
    private const float LeftWidth = 176;
    private const float RightX = 94;
    private const float HeadingY = 108;

    private static readonly Vector2 WindowSize = new(528, 292);
    private static readonly Vector2 ListSize = new(316, 243);

    private readonly SceneObject _tables = new("Tables");
    private readonly SceneObject _quiet = new("Quiet") { Position = new(RightX, 0) };
    private readonly Label _code = Skin.Literal("", 20);
    private readonly Label _heading = Skin.Literal("", Skin.HeadingText);
    private readonly Label _message = Skin.Literal("", Skin.SmallText);
    private readonly Sprite _copySign = new("icon_copy", new Vector2(16)) { Name = "Sign", Position = new(-42, 1), Depth = 1 };
    private readonly InputField _field = new("Code", new(LeftWidth, 26), Skin.HeadingText) { Example = FriendCode.Example };
    private SimpleButton? _copyButton;
    private SimpleButton? _addButton;
    private ScrollView? _view;
    private LongList<FriendRow>? _rows;

    private void AddOwnCode()
    {
        AddLine(Skin.Text("Friends_YourCode", Skin.HeadingText), LeftX - 10, HeadingY, LeftWidth - 20);
        var rename = _tables.Add(new SimpleButton("", this, nameof(SetNamePanelToggle)) { Name = "Rename", Look = ButtonLook.Brown, Size = new(20, 20), Position = new(LeftX + 78, HeadingY + 1) });
        var pencil = rename.Add(new Sprite("pencil", new(17, 2.6f)) { Position = new(0, 1), Depth = 1 });
        pencil.Object.Rotation = 45;
        rename.Object.Attach(new Hint(static () => ("", Texts.Current.Get("Friends_Rename"))));
        var note = _tables.Add(Skin.Frame("hint-note", LeftWidth, 48));
        (note.Name, note.Position) = ("Note", new(LeftX, 73));
        (_code.Name, _code.Size, _code.Fit, _code.MaxLines, _code.Depth) = ("Own code", new(LeftWidth - 24, 26), TextFit.Shrink, 1, 2);
        note.Add(_code);
        note.Add(new Sprite("pin", new Vector2(12)) { Name = "Pin", Position = new(0, 23), Depth = 2 });
        _copyButton = _tables.Add(new SimpleButton("Friends_Copy", this, nameof(Copy)) { Name = "Copy", Look = ButtonLook.Blue, Size = new(LeftWidth + 2, 28), Position = new(LeftX, 30) });
        _copyButton.Add(_copySign);
        AddLine(Skin.Text("Friends_CodeHint", Skin.SmallText), LeftX, 3, LeftWidth, Skin.SoftInk);
        _tables.Add(new Sprite(Sprite.Plain, new(LeftWidth, 1)) { Name = "Rule", Colour = Skin.SoftInk.WithAlpha(0.35f), Position = new(LeftX, -12) });
    }

    private void AddField()
    {
        AddLine(Skin.Text("Friends_TheirCode", Skin.HeadingText), LeftX, -28, LeftWidth);
        _field.Input.MaxLength = LongestLetter;
        _field.Input.Tidy = FriendCode.Tidy;
        _field.Input.Changed += _ => UpdateAddButton();
        _field.Input.Submitted += _ => AddFriend();
        _field.Position = new(LeftX, -53);
        _tables.Add(_field);
        _addButton = _tables.Add(new SimpleButton("Friends_Add", this, nameof(AddFriend)) { Name = "Add", Size = new(LeftWidth + 2, 30), Position = new(LeftX, -90) });
        _message.Name = "Message";
        AddLine(_message, LeftX, -121, LeftWidth, Skin.SoftInk);
        (_message.Pivot, _message.Position, _message.Align) = (new(0.5f, 0.5f), new(LeftX, -121), TextAlign.Centre);
        (_message.Size, _message.MaxLines) = (new(LeftWidth, 22), 2);
    }

    private void AddTables()
    {
        AddLine(_heading, RightX, HeadingY, FriendRow.Size.X);
        _view = _tables.Add(new ScrollView(ListSize) { Depth = ScreenList.ScreenDepth + 1, Position = new(RightX + 5, -19) });
        _rows = new(_view, 1, new(0, RowStep), i => new FriendRow(this, i), (row, i) => row.Show(_listed[i], Friends!)); // who lists them is there
        _tables.Add(new Panel { Depth = ScreenList.ScreenDepth + 2 }).Add(new ScrollBar(_view) { Position = new(RightX + (FriendRow.Size.X / 2) + 6, -19) });
        _tables.Add(_quiet);
        AddChairs(_quiet, 14);
        var quiet = Skin.Text("Friends_Quiet");
        (quiet.Position, quiet.Size, quiet.Fit) = (new(0, -28), new(FriendRow.Size.X - 30, 30), TextFit.Shrink);
        _quiet.Add(quiet);
    }

    private static void AddChairs(SceneObject parent, float y)
    {
        for (var i = -2; i <= 2; i++)
            parent.Add(new Sprite("slot-chair") { Name = "Chair", Position = new(i * 46, y) });
    }

    private void AddLine(Label line, float x, float y, float width, Colour? colour = null)
    {
        (line.Pivot, line.Position, line.Size) = (new(0, 0.5f), new(x - (width / 2), y), new(width, line.FontSize + 5));
        (line.Fit, line.MaxLines, line.Align) = (TextFit.Shrink, 1, TextAlign.Left);
        line.Colour = colour ?? Skin.Ink;
        _tables.Add(line);
    }

    private void ShowCopyButton(string caption, string sign)
    {
        _copyButton?.Text = Texts.Current.Get(caption);
        _copySign.Picture = sign;
    }

    private void UpdateAddButton() => _addButton?.IsEnabled = !_isAsking && FriendCode.IsWhole(_field.Input.Text);
}
