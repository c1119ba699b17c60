namespace FiveChairs.Screens;

public partial class SimpleButton
{
    private readonly List<DelegateDataHolder> _holders = [];

    public List<NamedHandler> OnClick { get; } = [];

    public List<NamedHandler> OnDoubleClick { get; } = [];

    /// <summary>Run when the focus of keys or pad arrives.</summary>
    public List<NamedHandler> OnMouseOverEnter { get; } = [];

    public List<NamedHandler> OnMouseOverLeft { get; } = [];

    /// <summary>Makes this the one thing that a click does.</summary>
    public void SetClickDelegate(string methodName, Component target, params object[] args) => Rebind(OnClick, methodName, target, args);

    public void SetDoubleClickDelegate(string methodName, Component target, params object[] args) =>
        Rebind(OnDoubleClick, methodName, target, args);

    public void SetMouseOverEnterDelegate(string methodName, Component target, params object[] args) =>
        Rebind(OnMouseOverEnter, methodName, target, args);

    public void SetMouseOverLeftDelegate(string methodName, Component target, params object[] args) =>
        Rebind(OnMouseOverLeft, methodName, target, args);

    /// <summary>Adds a handler; with arguments it gets a holder that screens can read and change.</summary>
    public void SetDelegate(List<NamedHandler> list, string methodName, Component target, params object[] args)
    {
        var handler = new NamedHandler(target, methodName);
        if (args.Length > 0)
            AddDataholder(handler).SetValues(args);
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
        ClearDelegates(OnClick);
        ClearDelegates(OnDoubleClick);
        ClearDelegates(OnMouseOverEnter);
        ClearDelegates(OnMouseOverLeft);
    }

    /// <summary>The first holder: which entry the button stands for.</summary>
    public DelegateDataHolder? GetDataHolder() => _holders.FirstOrDefault();

    public List<DelegateDataHolder> GetDataHolders() => [.. _holders];

    /// <summary>The handler's holder, made if it has none.</summary>
    public DelegateDataHolder GetDataHolder(NamedHandler handler) =>
        _holders.Find(holder => holder.Callback == handler) ?? AddDataholder(handler);

    private void Rebind(List<NamedHandler> list, string methodName, Component target, object[] args)
    {
        ClearDelegates(list);
        SetDelegate(list, methodName, target, args);
    }

    private DelegateDataHolder AddDataholder(NamedHandler handler)
    {
        var holder = new DelegateDataHolder();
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
