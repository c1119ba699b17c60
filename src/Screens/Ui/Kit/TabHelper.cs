namespace FiveChairs.Screens;

/// <summary>Keeps the content of a tab that isn't open out of sight.</summary>
public sealed class TabHelper(string name)
{
    private readonly SceneObject _itemHolder = Scene.Current.Root.Add(new SceneObject(name) { Active = false });

    /// <summary>For the screen that owns the tab.</summary>
    public float ScrollPos { get; set; }

    public int SelectedIndex { get; set; }

    public void StoreItem(SceneObject item)
    {
        item.SetParent(_itemHolder);
        item.Active = false;
    }

    public void ReturnItems(SceneObject parent)
    {
        if (parent == _itemHolder)
            return;
        foreach (var item in _itemHolder.Children.ToArray())
        {
            item.SetParent(parent);
            item.Active = true;
        }
    }

    public void Clear()
    {
        foreach (var item in _itemHolder.Children)
            item.Destroy();
    }

    public void Destroy() => _itemHolder.Destroy();

    public List<T> GetStored<T>()
        where T : class => [.. _itemHolder.AllBelow<T>()];
}
