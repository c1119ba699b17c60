using System.Security.Cryptography;
using FiveChairs.Game;
using FiveChairs.Screens;
using FiveChairs.Stage;

namespace FiveChairs.Window;

/// <summary>What the game needs from the disk at its start, read side by side while the system opens the window.</summary>
internal sealed class Loading
{
    private int _toldProblems;

    /// <param name="content">The folder of the game's own files.</param>
    public Loading(string content)
    {
        var things = new ContentFolder(content);
        Menu = Task.Run(() => Told(things, MenuLibrary.Load(things)));
        // Never on the game's own thread.
        Library = new(() => Task.Run(async () => Told(things, GameLibrary.Load(things, await Menu))).GetAwaiter().GetResult());
        Configuration = Task.Run(() => GameConfiguration.Load(content));
        Atlas = Task.Run(() => Stage.Atlas.Read(Path.Combine(content, "art")));
        Font = Task.Run(async () => ReadFont(await Atlas, Path.Combine(content, "fonts")));
        Texts = Task.Run(() => ReadTexts(content));
        Effects = new(() => EffectTemplates.Load(new ContentFolder(content)));
        Task.Run(static () => SHA256.HashData([])); // saves need the system's cipher library, which is slow to load
    }

    public Task<Atlas> Atlas { get; }

    public Task<GameConfiguration> Configuration { get; }

    public Task<ScreenFont> Font { get; }

    public Task<MenuLibrary> Menu { get; }

    /// <summary>Like the effects, not needed before the first picture.</summary>
    public Lazy<GameLibrary> Library { get; }

    public Lazy<IEffects> Effects { get; }

    public Task<TextFolder> Texts { get; }

    private static ScreenFont ReadFont(Atlas atlas, string folder)
    {
        var font = new ScreenFont(atlas, folder);
        for (var letter = ' '; letter <= '~'; letter++)
            font.Find(letter);
        return font;
    }

    private static TextFolder ReadTexts(string content)
    {
        var texts = new TextFolder(Path.Combine(content, "texts"));
        return texts.Sheet(Stage.Texts.DefaultSheet) is null ? throw new InvalidDataException("content/texts has no captions") : texts;
    }

    private T Told<T>(ContentFolder content, T read)
    {
        foreach (var problem in content.Problems.Skip(_toldProblems))
            Log.Error($"{problem}");
        _toldProblems = content.Problems.Count;
        // A thing that can't be read is left out; but without places, say, nobody can play.
        return content.Kinds.FirstOrDefault(kind => content.Loaded(kind).Count == 0) is { } missing
            ? throw new InvalidDataException($"content/{missing} holds nothing that can be read")
            : read;
    }
}
