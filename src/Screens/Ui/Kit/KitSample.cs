/*
 * Puts the shared pieces together in one window, with fixed contents, so that their looks can be
 * compared. Open, run by the set-up named kit, adds a panel to the scene's root; Wake then builds
 * the window and hands it to AddList and AddControls for the rest. The window and its buttons all
 * name Close as their handler, which destroys the sample.
 */
namespace FiveChairs.Screens;

/// <summary>All shared pieces of the screens at one glance: <c>play --scene kit</c>.</summary>
internal sealed class KitSample : Component
{
    private static readonly string[] Looks = [ButtonLook.Green, ButtonLook.Blue, ButtonLook.Brown, ButtonLook.Red, ButtonLook.Yellow];

    [Setup("kit")]
    public static void Open() => Scene.Current.Root.Add(new SceneObject("Kit", new Panel { Depth = ScreenList.PopupDepth }, new KitSample()));

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("Menu_Settings_Button", 480, 290, this, nameof(Close)));
        // Each look gets a row with a usual button and a small disabled one. Rows are 31 apart,
        // from 84 down to -40 for the fifth, which leaves room for the highlighted button at -82.
        for (var i = 0; i < Looks.Length; i++)
        {
            window.Add(new SimpleButton("System_Accept_Button", this, nameof(Close)) { Look = Looks[i], Position = new(-168, 84 - (i * 31)) });
            window.Add(new SimpleButton("Question_No", this, nameof(Close))
            {
                Look = Looks[i], Size = Skin.SmallButton, Position = new(-84, 84 - (i * 31)), IsEnabled = false,
            });
        }
        // Highlighted by hand, so that this state is seen without moving the focus there.
        window.Add(new SimpleButton("Question_Yes", this, nameof(Close)) { Position = new(-168, -82) }).ControllerHighlight(true);

        AddList(window);
        AddControls(window);
    }

    public void Close() => Destroy();

    private static void AddList(WindowFrame window)
    {
        // The inset has the same middle as the list and is 8 larger each way, which leaves a rim
        // of 4 around it.
        window.Add(Skin.Frame(Skin.Inset, 150, 92)).Position = new(32, 62);
        var list = window.Add(new ScrollView(new(142, 84)) { Position = new(32, 62) });
        // Only the second row is selected, so both states stand side by side.
        for (var i = 0; i < 7; i++)
        {
            var row = list.Content.Add(new ListRow(130, "icon_gold") { Position = new(-4, i * -ListRow.Height), IsSelected = i == 1 });
            row.Caption.Text = "A row of a list";
            row.Detail.Text = $"{i + 1}";
        }
        list.Reset();
        list.Add(new ScrollBar(list));
    }

    private static void AddControls(WindowFrame window)
    {
        window.Add(new FramedIcon("item-potion", "potion") { Position = new(140, 90) });
        window.Add(new FramedIcon("item-not-drawn", "Rune Sword") { Position = new(182, 90) });
        window.Add(new Bar(80) { Position = new(160, 58), Value = 0.7f });
        window.Add(new Bar(80, Bar.Foe) { Position = new(160, 48), Value = 0.3f });
        window.Add(new Bar(80, Bar.Energy) { Position = new(160, 38), Value = 1 });
        window.Add(new Toggle(Skin.CheckOff, Skin.CheckOn, isOn: true) { Position = new(130, 14) });
        window.Add(new Toggle(Skin.RadioOff, Skin.RadioOn, isOn: true) { Position = new(160, 14) });
        window.Add(new Toggle(Skin.RadioOff, Skin.RadioOn) { Position = new(190, 14) });
        window.Add(new Slider(new(110, 6), Skin.SliderBack, Skin.SliderFill, Skin.SliderThumb) { Position = new(150, -18), Value = 0.6f });

        var field = window.Add(new TextInput(new(130, 20), Skin.BodyText, "Mira", Skin.Inset) { Position = new(30, -10), Colour = Skin.Ink });
        // Begins writing at once, so that the field is seen as it looks in use.
        field.Write();
        // The colour change and the picture stand within the sentence, so that wrapping is seen
        // with both. Pinned at its upper left, the text keeps its top at -44 as lines are added.
        const string Text = "Text on card, [8D2A3B]with a warning[-] and [icon_gold] 40. It wraps at the edge of its region and grows downwards.";
        window.Add(new Line { Text = Text, MaxLines = 0, Pivot = new(0, 1), Position = new(-34, -44), Size = new(230, 0) });
        window.Add(Skin.Frame(Skin.DarkPanel, 120, 24)).Position = new(140, -104);
        window.Add(new Line { Text = "Text on dark", FontSize = Skin.SmallText, Position = new(140, -104) }.OnPicture());
    }
}
