/*
 * Turns a flat JSON object into a dictionary of texts and back. Read keeps numbers, true and false
 * as they are spelled in the file, and leaves their meaning to the callers; Write makes every
 * value a JSON string, so 5 comes back as "5" and reads the same. Content that doesn't fit ends in
 * a JsonException, which callers have to catch.
 */
using System.Buffers;
using System.Text;
using System.Text.Json;

namespace FiveChairs.Stage;

/// <summary>Reads and writes the flat JSON files of preferences and settings: names with texts, numbers and yes or no.</summary>
internal static class Values
{
    private const long MostBytes = 1 << 20;

    private static readonly JsonReaderOptions Options =
        new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <exception cref="JsonException">The file isn't such a list.</exception>
    public static Dictionary<string, string> Read(string file)
    {
        ReadOnlySpan<byte> json = AtomicFile.Read(file, MostBytes) ?? throw new JsonException($"has over {MostBytes} bytes, far too many");
        // Utf8JsonReader rejects a byte order mark, which takes three bytes in UTF-8.
        if (json.StartsWith("\uFEFF"u8))
            json = json[3..];
        if (json.Trim(" \t\r\n"u8).IsEmpty)
            throw new JsonException("is empty; must be { ... } with names and values");
        var reader = new Utf8JsonReader(json, Options);
        reader.Read();
        if (reader.TokenType != JsonTokenType.StartObject)
            throw new JsonException("found no { ... } with names and values");
        var values = new Dictionary<string, string>(StringComparer.Ordinal);
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var name = reader.GetString() ?? "";
            reader.Read();
            if (reader.TokenType is JsonTokenType.StartObject or JsonTokenType.StartArray or JsonTokenType.Null)
            {
                // Taken before Skip, which moves to the closing bracket: for {"a": [1, 2]} the
                // message quotes [1, 2]. Skip stays put on null. The line breaks counted before
                // the start give a line number from 0, as JsonException has it.
                var start = (int)reader.TokenStartIndex;
                reader.Skip();
                var found = Encoding.UTF8.GetString(json[start..(int)reader.BytesConsumed]);
                throw new JsonException($"\"{name}\" is {found}, must be a text, a number, true or false", null, json[..start].Count((byte)'\n'), null);
            }

            // A name that occurs twice keeps its last value. GetString resolves escapes; the raw
            // bytes keep 1.50 as "1.50".
            values[name] = reader.TokenType == JsonTokenType.String ? reader.GetString() ?? "" : Encoding.UTF8.GetString(reader.ValueSpan);
        }

        // Returns false at the end of the file, but throws on anything other than blanks and
        // comments.
        reader.Read(); // nothing may follow
        return values;
    }

    /// <summary>By hand, since the runtime's own writer takes longer to get ready than the main menu.</summary>
    public static ReadOnlySpan<byte> Write(Dictionary<string, string> values)
    {
        var file = new ArrayBufferWriter<byte>();
        using var json = new Utf8JsonWriter(file, new() { Indented = true });
        json.WriteStartObject();
        foreach (var (name, value) in values)
            json.WriteString(name, value);
        json.WriteEndObject();
        // The writer holds its output back until flushed; without this, the span below would lack
        // it.
        json.Flush();
        return file.WrittenSpan;
    }
}
