namespace FiveChairs.Screens;

/// <summary>Sends what happens to its hit box to every component of another object that has a method of this name.</summary>
public sealed class GUIButton(string callback) : Component
{
    private SceneObject? _target;

    /// <summary>Sends to the parent instead of the object named <see cref="Target"/>.</summary>
    public bool TargetParent { get; init; }

    public string Target { get; init; } = "";

    /// <summary>What it sends; a text that isn't empty comes before the number.</summary>
    public float Value { get; set; }

    public string ValueString { get; set; } = "";

    public bool OnClick { get; init; } = true;

    /// <summary>Sends 0 when pressed and 1 when let go.</summary>
    public bool OnPress { get; init; }

    public override void Wake()
    {
        var box = Find<HitBox>() ?? Object.Attach(new HitBox());
        if (OnClick)
            box.Clicked += () => Run(Send());
        if (OnPress)
            box.Pressed += down =>
            {
                Value = down ? 0 : 1;
                Run(Send());
            };
    }

    public override void Start() => _target = TargetParent ? Object.Parent : Scene.Current.Root.FindNamed(Target, hiddenToo: false);

    private IEnumerator<Wait> Send()
    {
        yield return Wait.NextFrame;
        if (!_target.IsAlive())
        {
            Log.Error($"Target not found: {Target}");
            yield break;
        }

        foreach (var component in _target.Components.ToList())
        {
            if (NamedHandler.Find(component.GetType(), callback) is null)
                continue;
            var holder = new DelegateDataHolder();
            holder.SetValues(ValueString.Length > 0 ? [ValueString] : [Value]);
            new NamedHandler(component, callback, holder).Run();
        }
    }
}
