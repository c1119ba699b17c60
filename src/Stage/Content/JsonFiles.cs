using System.Text.Json;

namespace FiveChairs.Stage;

/// <summary>Reads data written by people: comments are welcome; a misspelt, missing or doubled field is a mistake.</summary>
public static class JsonFiles
{
    private static readonly JsonReaderOptions Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Reads a file that holds one thing or a list of them. A mistake is added to the problems.</summary>
    public static IReadOnlyList<T> Read<T>(string file, List<ContentProblem> problems)
        where T : class
    {
        try
        {
            var json = File.ReadAllBytes(file).AsSpan();
            return Read<T>(json.StartsWith("\uFEFF"u8) ? json[3..] : json);
        }
        catch (JsonException error)
        {
            problems.Add(ContentProblem.Of(file, error));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            problems.Add(new(file, 0, $"can't be read: {error.Message}"));
        }
        return [];
    }

    private static List<T> Read<T>(ReadOnlySpan<byte> json)
        where T : class
    {
        if (json.Trim(" \t\r\n"u8).IsEmpty)
            throw new JsonException("is empty; must hold a thing in { ... } or a list of them in [ ... ]", null, 0, null);
        var reader = new Utf8JsonReader(json, Options);
        try
        {
            var things = new List<T>();
            reader.Read();
            if (reader.TokenType != JsonTokenType.StartArray)
                things.Add((T)ThingReader.Read(ref reader, typeof(T), "the file"));
            else
                ThingReader.ReadInto(things, ref reader, typeof(T), "the file");
            reader.Read(); // nothing may follow
            return things;
        }
        catch (JsonException error) when (error.LineNumber is null)
        {
            throw new JsonException(error.Message, null, json[..(int)reader.TokenStartIndex].Count((byte)'\n'), null);
        }
    }
}
