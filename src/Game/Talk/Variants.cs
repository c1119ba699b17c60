namespace FiveChairs.Game;

/// <summary>One text of several for the same occasion, never the same twice in a row: the key itself, then key_2 and so on.</summary>
public sealed class Variants
{
    private int _last;

    public string Next(string key)
    {
        var others = 1;
        while (Texts.Current.Has($"{key}_{others + 1}"))
            others++;
        if (others == 1)
            return key;
        var next = Dice.Looks.Next(1, _last == 0 ? others + 1 : others);
        _last = next >= _last && _last > 0 ? next + 1 : next;
        return _last > 1 ? $"{key}_{_last}" : key;
    }
}
