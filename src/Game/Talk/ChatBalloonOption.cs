namespace FiveChairs.Game;

/// <summary>The answers that the party can give, one below the other.</summary>
public sealed class ChatBalloonOption(IReadOnlyList<string> options, bool doNotUseForQuesting, bool fakeOptions) : GameScreen
{
    /// <summary>Whoever breaks talk off finds it by this name.</summary>
    public const string ObjectName = "Panel-ChatBalloonOption(Clone)";

    private const float FirstRow = 120;
    private const float RowDistance = 50;

    // The list hangs below the game master's face, as long as the last answer stays in sight.
    private const float BelowMaster = -98;
    private const float LowestRow = -145;

    private readonly List<OptionListItem> _instantiatedHelpers = [];

    /// <summary>The chosen row; -1 until then.</summary>
    public int Selection { get; private set; } = -1;

    public IReadOnlyList<OptionListItem> Rows => _instantiatedHelpers;

    /// <param name="DoNotUseForQuesting">Whoever asked reads <see cref="Selection"/> and takes the list away.</param>
    /// <param name="fakeoptions">The quest ends in the same way whatever is chosen.</param>
    public static ChatBalloonOption Create(IReadOnlyList<string> options, bool DoNotUseForQuesting, bool fakeoptions)
    {
        var list = new ChatBalloonOption(options, DoNotUseForQuesting, fakeoptions);
        Scene.Current.Root.Add(new SceneObject(ObjectName, new Panel { Depth = ScreenList.StatusBarDepth + 1 }, list));
        return list;
    }

    public override void Wake()
    {
        for (var i = 0; i < options.Count; i++)
        {
            var row = Add(new OptionListItem { Name = $"Option {i + 1}" });
            row.SetOption(options[i]);
            row.Button.SetClickDelegate(nameof(SelectOption), this, i);
            _instantiatedHelpers.Add(row);
        }

        UpdatePosition();
    }

    public void UpdatePosition()
    {
        for (var i = 0; i < _instantiatedHelpers.Count; i++)
            _instantiatedHelpers[i].Position = new(0, FirstRow - (RowDistance * i));
        Position = new(0, Math.Max(BelowMaster, LowestRow - FirstRow + (RowDistance * (options.Count - 1))));
    }

    public void SelectOption(int optionIndex)
    {
        Selection = optionIndex;
        if (!fakeOptions && doNotUseForQuesting)
            return;
        Destroy();
        if (fakeOptions)
            GameManager.Instance.CurrentQuest?.CompleteWithAnyAnswer();
        else
            GameManager.Instance.CurrentQuest?.CompleteWithAnswer(optionIndex);
    }

    /// <summary>An answer has to be given; the way out is out of the game.</summary>
    public override void Close() => ScreenHelper.Instance.ShowQuitConfirmation(quitGame: false);

    public override void Deactivated()
    {
        base.Deactivated();
        ControllerSelector.Instance.Close(false);
    }
}
