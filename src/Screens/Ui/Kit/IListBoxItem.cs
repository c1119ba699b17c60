namespace FiveChairs.Screens;

/// <summary>What a list box shows of an entry.</summary>
public interface IListBoxItem
{
    string Text { get; }

    /// <summary>The caption of its progress.</summary>
    string Progress { get; }

    /// <summary>0 to 1.</summary>
    float ProgressFloat { get; }

    string SpriteName { get; }

    /// <summary>The prefix of its icon's frames, which run while it is selected.</summary>
    string SpriteAnimPrefix { get; }
}
