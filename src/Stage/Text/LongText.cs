using System.Text;

namespace FiveChairs.Stage;

/// <summary>Makes a text 40 % longer by doubling letters, to find out where a screen has too little room: "Neew Gamme".</summary>
internal static class LongText
{
    private const float Growth = 0.4f;

    public static string Of(string text)
    {
        var longer = new StringBuilder(text.Length * 3 / 2);
        var owed = 0.5f;
        for (var at = 0; at < text.Length; at++)
        {
            // What stands in brackets isn't for the reader.
            if (text[at] is '[' or '{' && text.IndexOf(text[at] == '[' ? ']' : '}', at) is > 0 and var end)
            {
                longer.Append(text, at, end - at + 1);
                at = end;
                continue;
            }

            longer.Append(text[at]);
            owed += Growth;
            if (owed < 1 || !char.IsLetter(text[at]) || (at > 0 && text[at - 1] == '\\'))
                continue;
            longer.Append(char.ToLowerInvariant(text[at]));
            owed--;
        }

        return longer.ToString();
    }
}
