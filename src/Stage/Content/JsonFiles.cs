using System.Text.Json;

namespace FiveChairs.Stage;

/// <summary>Reads data written by people: comments are welcome; a misspelt, missing or doubled field is a mistake.</summary>
public static class JsonFiles
{
    public static readonly JsonSerializerOptions Options = new(JsonSerializerOptions.Strict)
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowOutOfOrderMetadataProperties = true,
        Converters = { new ChoiceConverter(), new PairConverter() },
        TypeInfoResolver = new AuthoredTypes(),
    };

    /// <summary>Reads a file that holds one thing or a list of them. A mistake is added to the problems.</summary>
    public static IReadOnlyList<T> Read<T>(string file, List<ContentProblem> problems)
        where T : class
    {
        try
        {
            var json = File.ReadAllBytes(file).AsSpan();
            if (json.StartsWith("\uFEFF"u8))
                json = json[3..];
            if (BeginsList(json))
                return JsonSerializer.Deserialize<List<T>>(json, Options) ?? [];
            return JsonSerializer.Deserialize<T>(json, Options) is { } thing ? [thing] : [];
        }
        catch (JsonException error)
        {
            problems.Add(ContentProblem.Of(file, error, Explain<T>(error)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            problems.Add(new(file, 0, $"can't be read: {error.Message}"));
        }
        return [];
    }

    private static bool BeginsList(ReadOnlySpan<byte> json)
    {
        var reader = new Utf8JsonReader(json, new() { CommentHandling = JsonCommentHandling.Skip });
        return reader.Read() && reader.TokenType == JsonTokenType.StartArray;
    }

    private static string Explain<T>(JsonException error)
    {
        var message = ContentProblem.Reason(error);
        if (message.Contains("does not contain any JSON", StringComparison.Ordinal))
            return "is empty; must hold a thing in { ... } or a list of them in [ ... ]";
        var field = error.Path?.Split('.')[^1];
        if (message.Contains("could not be mapped", StringComparison.Ordinal))
        {
            var type = typeof(T).Name;
            return $"unknown field {Quoted(message) ?? field}; see {type} for the fields there are";
        }
        if (message.Contains("missing required", StringComparison.Ordinal))
            return $"lacks {message[(message.IndexOf("including:", StringComparison.Ordinal) + 10)..].Trim().TrimEnd('.')}";
        if (message.Contains("could not be converted", StringComparison.Ordinal))
            return $"{field} has a value of the wrong kind{Kind(typeof(T), message.Split(" to ")[^1].TrimEnd('.'))}";
        return message;
    }

    private static string Kind(Type thing, string type) => type switch
    {
        "System.Int32" => "; must be a whole number",
        "System.Single" => "; must be a number",
        "System.Boolean" => "; must be true or false",
        "System.String" => "; must be a text",
        _ when thing.Assembly.GetType(type) is { IsEnum: true } choice => $"; must be one of {string.Join(", ", Enum.GetNames(choice))}",
        _ => "",
    };

    private static string? Quoted(string message) => message.Split('\'') is [_, var name, ..] ? $"\"{name}\"" : null;
}
