/*
 * Builds what is seen when nothing has to be asked first: the own code and the field for another
 * on the left, the list of tables on the right. It all hangs under _tables, so that ShowPart can
 * switch it as one. Wake calls AddOwnCode, AddField and AddTables once, and the nullable fields
 * are set there. Later on Refresh, Say and ShowCopyButton only change what these widgets show.
 */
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
    private readonly Line _code = new() { Name = "Own code", FontSize = 20, Size = new(LeftWidth - 24, 26), Depth = 2 };
    /// <summary>
    /// Shared by the usual heading and the thanks for a gift; Refresh leaves the text alone while
    /// the thanks are running. Its left edge lies on that of the rows.
    /// </summary>
    private readonly Line _heading = new()
    {
        FontSize = Skin.HeadingText,
        Pivot = new(0, 0.5f), Position = new(RightX - (FriendRow.Size.X / 2), HeadingY), Size = new(FriendRow.Size.X, 17),
    };
    private readonly Line _message = new()
    {
        Name = "Message", FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.SoftInk,
        Position = new(LeftX, -121), Size = new(LeftWidth, 22),
    };
    private readonly Sprite _copySign = new("icon_copy", new Vector2(16)) { Name = "Sign", Position = new(-42, 1), Depth = 1 };
    private readonly InputField _field = new("Code", new(LeftWidth, 26), Skin.HeadingText) { Example = FriendCode.Example };
    private SimpleButton? _copyButton;
    private SimpleButton? _addButton;
    private ScrollView? _view;
    private LongList<FriendRow>? _rows;

    private void AddOwnCode()
    {
        // The pivot makes the position the left edge of the line: -158 - 88 = -246. Its width is
        // 20 less than the column's, which leaves the end to the rename button.
        _tables.Add(new Line("Friends_YourCode")
        {
            FontSize = Skin.HeadingText,
            Pivot = new(0, 0.5f), Position = new(LeftX - (LeftWidth / 2), HeadingY), Size = new(LeftWidth - 20, 17),
        });
        var rename = _tables.Add(new SimpleButton("", this, nameof(SetNamePanelToggle))
        {
            Name = "Rename", Look = ButtonLook.Brown,
            Size = new(20, 20), Position = new(LeftX + 78, HeadingY + 1),
        });
        var pencil = rename.Add(new Sprite("pencil", new(17, 2.6f)) { Position = new(0, 1), Depth = 1 });
        pencil.Object.Rotation = 45;
        rename.Object.Attach(new Hint(static () => ("", Texts.Current.Get("Friends_Rename"))));
        var note = _tables.Add(Skin.Frame("hint-note", LeftWidth, 48));
        (note.Name, note.Position) = ("Note", new(LeftX, 73));
        note.Add(_code);
        note.Add(new Sprite("pin", new Vector2(12)) { Name = "Pin", Position = new(0, 23), Depth = 2 });
        _copyButton = _tables.Add(new SimpleButton("Friends_Copy", this, nameof(Copy))
        {
            Name = "Copy", Look = ButtonLook.Blue, Size = new(LeftWidth + 2, 28), Position = new(LeftX, 30),
        });
        _copyButton.Add(_copySign);
        _tables.Add(new Line("Friends_CodeHint")
        {
            FontSize = Skin.SmallText, Colour = Skin.SoftInk,
            Pivot = new(0, 0.5f), Position = new(LeftX - (LeftWidth / 2), 3), Size = new(LeftWidth, 13),
        });
        _tables.Add(new Sprite(Sprite.Plain, new(LeftWidth, 1)) { Name = "Rule", Colour = Skin.SoftInk.WithAlpha(0.35f), Position = new(LeftX, -12) });
    }

    private void AddField()
    {
        _tables.Add(new Line("Friends_TheirCode")
        {
            FontSize = Skin.HeadingText,
            Pivot = new(0, 0.5f), Position = new(LeftX - (LeftWidth / 2), -28), Size = new(LeftWidth, 17),
        });
        // Leaves room for a whole pasted invitation. A limit as short as the code would cut the
        // text before Tidy could get the code out of it.
        _field.Input.MaxLength = LongestLetter;
        _field.Input.Tidy = FriendCode.Tidy;
        _field.Input.Changed += _ => UpdateAddButton();
        // Enter doesn't pass through the button, so AddFriend checks for itself that the code is
        // whole and no request is running.
        _field.Input.Submitted += _ => AddFriend();
        _field.Position = new(LeftX, -53);
        _tables.Add(_field);
        _addButton = _tables.Add(new SimpleButton("Friends_Add", this, nameof(AddFriend))
        {
            Name = "Add", Size = new(LeftWidth + 2, 30), Position = new(LeftX, -90),
        });
        _tables.Add(_message);
    }

    private void AddTables()
    {
        _tables.Add(_heading);
        _view = _tables.Add(new ScrollView(ListSize) { Depth = ScreenList.ScreenDepth + 1, Position = new(RightX + 5, -19) });
        // _listed is read when a row is filled, so Refresh has to assign it before it calls Build
        // with the new count.
        _rows = new(_view, 1, new(0, RowStep), i => new FriendRow(this, i), (row, i) => row.Show(_listed[i], Friends!)); // who lists them is there
        _tables.Add(new Panel { Depth = ScreenList.ScreenDepth + 2 }).Add(new ScrollBar(_view) { Position = new(RightX + (FriendRow.Size.X / 2) + 6, -19) });
        _tables.Add(_quiet);
        AddChairs(_quiet, 14);
        _quiet.Add(new Line("Friends_Quiet") { MaxLines = 0, Position = new(0, -28), Size = new(FriendRow.Size.X - 30, 30) });
    }

    /// <summary>
    /// Puts five chairs in a row around the parent's middle, at -92, -46, 0, 46 and 92. The empty
    /// list and the question each get their own.
    /// </summary>
    private static void AddChairs(SceneObject parent, float y)
    {
        for (var i = -2; i <= 2; i++)
            parent.Add(new Sprite("slot-chair") { Name = "Chair", Position = new(i * 46, y) });
    }

    /// <summary>
    /// Caption and sign change together. SayCopied sets the usual pair again after its wait, and so
    /// does ShowPart whenever it shows the tables.
    /// </summary>
    private void ShowCopyButton(string caption, string sign)
    {
        _copyButton?.Text = Texts.Current.Get(caption);
        _copySign.Picture = sign;
    }

    /// <summary>
    /// Has to be called after each change of what it reads: the field's Changed event does so for
    /// the text, Find before and after its request, and ShowPart on the way back to the tables.
    /// </summary>
    private void UpdateAddButton() => _addButton?.IsEnabled = !_isAsking && FriendCode.IsWhole(_field.Input.Text);
}
