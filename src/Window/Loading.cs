using System.Security.Cryptography;
using FiveChairs.Game;
using FiveChairs.Stage;

namespace FiveChairs.Window;

/// <summary>What the game needs from the disk at its start, read side by side while the system opens the window.</summary>
internal sealed class Loading
{
    /// <param name="content">The folder of the game's own files.</param>
    /// <param name="opensSound">Not when only a picture is wanted.</param>
    public Loading(string content, bool opensSound)
    {
        Library = Task.Run(() => ReadLibrary(content));
        Atlas = Task.Run(() => Stage.Atlas.Read(Path.Combine(content, "art")));
        Font = Task.Run(async () => ReadFont(await Atlas));
        Texts = Task.Run(() => ReadTexts(content));
        Effects = new(() => EffectTemplates.Load(new ContentFolder(content)));
        Sound = opensSound ? Task.Run(Loudspeaker.Open) : Task.FromResult(false);
        Task.Run(static () => SHA256.HashData([])); // saves need the system's cipher library, which is slow to load
    }

    public Task<Atlas> Atlas { get; }

    public Task<ScreenFont> Font { get; }

    public Task<GameLibrary> Library { get; }

    /// <summary>Not needed before the first picture.</summary>
    public Lazy<EffectTemplates> Effects { get; }

    public Task<TextFolder> Texts { get; }

    /// <summary>Whether there is any.</summary>
    public Task<bool> Sound { get; }

    private static ScreenFont ReadFont(Atlas atlas)
    {
        var font = new ScreenFont(atlas);
        for (var letter = ' '; letter <= '~'; letter++)
            font.Find(letter);
        return font;
    }

    private static TextFolder ReadTexts(string content)
    {
        var texts = new TextFolder(Path.Combine(content, "texts"));
        texts.Sheet(Stage.Texts.DefaultSheet);
        return texts;
    }

    private static GameLibrary ReadLibrary(string folder)
    {
        var content = new ContentFolder(folder);
        var library = GameLibrary.Load(content);
        foreach (var problem in content.Problems)
            Log.Error($"{problem}");
        return library;
    }
}
