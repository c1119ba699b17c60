namespace FiveChairs.Game;

public partial class VovSimpleButton
{
    private readonly List<VovDelegateDataholder> _holders = [];

    public List<NamedHandler> onClick { get; } = [];

    public List<NamedHandler> onDoubleClick { get; } = [];

    /// <summary>Run when the focus of keys or pad arrives.</summary>
    public List<NamedHandler> onMouseOverEnter { get; } = [];

    public List<NamedHandler> onMouseOverLeft { get; } = [];

    /// <summary>Makes this the one thing that a click does.</summary>
    public void SetClickDelegate(string methodName, Component target, params object[] args) => Rebind(onClick, methodName, target, args);

    public void SetDoubleClickDelegate(string methodName, Component target, params object[] args) =>
        Rebind(onDoubleClick, methodName, target, args);

    public void SetMouseOverEnterDelegate(string methodName, Component target, params object[] args) =>
        Rebind(onMouseOverEnter, methodName, target, args);

    public void SetMouseOverLeftDelegate(string methodName, Component target, params object[] args) =>
        Rebind(onMouseOverLeft, methodName, target, args);

    /// <summary>Adds a handler; with arguments it gets a holder that screens can read and change.</summary>
    public void SetDelegate(List<NamedHandler> list, string methodName, Component target, params object[] args)
    {
        var handler = new NamedHandler(target, methodName);
        if (args.Length > 0)
            AddDataholder(handler).Take(args);
        list.Add(handler);
    }

    public void ClearDelegates(List<NamedHandler> list)
    {
        foreach (var handler in list)
            _holders.RemoveAll(holder => holder == handler.Holder);
        list.Clear();
    }

    public void ClearClickDelegates()
    {
        ClearDelegates(onClick);
        ClearDelegates(onDoubleClick);
        ClearDelegates(onMouseOverEnter);
        ClearDelegates(onMouseOverLeft);
    }

    /// <summary>The first holder: which entry the button stands for.</summary>
    public VovDelegateDataholder? GetDataholder() => _holders.FirstOrDefault();

    public List<VovDelegateDataholder> GetDataholders() => [.. _holders];

    /// <summary>The handler's holder, made if it has none.</summary>
    public VovDelegateDataholder GetDataholder(NamedHandler handler) =>
        _holders.Find(holder => holder.Callback == handler) ?? AddDataholder(handler);

    private void Rebind(List<NamedHandler> list, string methodName, Component target, object[] args)
    {
        ClearDelegates(list);
        SetDelegate(list, methodName, target, args);
    }

    private VovDelegateDataholder AddDataholder(NamedHandler handler)
    {
        var holder = new VovDelegateDataholder();
        holder.Init(handler);
        _holders.Add(holder);
        return holder;
    }

    // A handler may rebind the list it stands in.
    private static void Run(List<NamedHandler> list)
    {
        foreach (var handler in list.ToArray())
            handler.Run();
    }
}
