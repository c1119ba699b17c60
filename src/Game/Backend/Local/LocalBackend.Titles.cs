using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace FiveChairs.Game;

// Here: the player's own numbers, which stand in a file beside the saves if there are any.
public sealed partial class LocalBackend
{
    // Windows' editor may add this ending, and its file manager hides it.
    private const string HiddenEnding = ".txt";

    private const long MostBytes = 4 << 20;

    private string TitleFile
    {
        get
        {
            var file = Path.Combine(data, GameConfiguration.FileName);
            return !File.Exists(file) && File.Exists(file + HiddenEnding) ? file + HiddenEnding : file;
        }
    }

    public Task<TitleDataResponse> GetTitleData(IReadOnlyCollection<string> keys) => ReadTitles(titles =>
        new TitleDataResponse { Data = titles.Where(title => keys.Count == 0 || keys.Contains(title.Key)).ToDictionary() });

    /// <summary>"Items": { "Carrot": { "price": 12 } }</summary>
    public Task<CatalogResponse> GetCatalogItems() => ReadTitles(static titles => new CatalogResponse
    {
        Items =
        [
            .. ConfigurationReader.Split(Encoding.UTF8.GetBytes(titles.GetValueOrDefault(ItemCatalog.ItemsKey, "{}")))
                .Select(static item => new CatalogItem(item.Key, "", "") { IsPartial = true, CustomData = item.Value }),
        ],
    });

    // Whoever changes the file has made another version of it. Without one, the game's own numbers are version 0.
    private Task<T> ReadTitles<T>(Func<Dictionary<string, string>, T> answer)
        where T : FunctionResponse, new()
    {
        try
        {
            Dictionary<string, string> titles = [];
            var version = 0;
            if (File.Exists(TitleFile))
            {
                var written = AtomicFile.Read(TitleFile, MostBytes) ?? throw new IOException($"has over {MostBytes} bytes, far too many");
                using var text = new StreamReader(new MemoryStream(written)); // in whatever alphabet an editor has saved it
                var file = Encoding.UTF8.GetBytes(text.ReadToEnd());
                titles = GameConfiguration.Read(file);
                version = BitConverter.ToInt32(SHA256.HashData(file)) & int.MaxValue;
            }

            titles[ConfigurationService.VersionKey] = titles[ItemCatalog.VersionKey] = $"{version}";
            return Answer(answer(titles));
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            var reason = error is JsonException mistake ? Told(ContentProblem.Of(TitleFile, mistake)) : $"{TitleFile}: {error.Message}";
            return Refuse<T>(BackendError.ConfigError, reason);
        }
    }

    private static string Told(ContentProblem problem) => problem.Line > 0 ? $"{problem.File}, line {problem.Line}: {problem.Message}" : $"{problem}";
}
