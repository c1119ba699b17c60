namespace FiveChairs.Screens;

/// <summary>The head of whoever a thing is compared for; pressed, it is somebody else's turn.</summary>
public sealed class WearerButton : Component
{
    private readonly HeadIcon _head = new(19) { Position = new(0, 1) };
    private string _name = "";

    public WearerButton(Component target, string methodName)
    {
        Name = "Button-Wearer";
        Button = Add(new SimpleButton("", target, methodName) { Look = ButtonLook.Brown, Size = new(27, 25), KeepsColours = true });
        Button.Add(_head);
        Button.Object.Attach(new Hint(() => (_name, Texts.Current.Get("Item_Compare_Whose"))));
    }

    public SimpleButton Button { get; }

    /// <param name="member">None hides it.</param>
    public void Show(PlayerCharacter? member)
    {
        Active = member is not null;
        if (member is null)
            return;
        if (_name != member.CharacterName(1))
            ToolTip.HideToolTip(); // it names the one before
        _name = member.CharacterName(1);
        _head.Setup(member);
        WidgetTools.RaiseDepths(_head.Object, 4);
    }
}
