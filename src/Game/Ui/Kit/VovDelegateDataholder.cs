namespace FiveChairs.Game;

/// <summary>The arguments of a button's handler. Screens also read here which entry a button stands for.</summary>
public sealed class VovDelegateDataholder
{
    public NamedHandler? Callback { get; private set; }

    public int intParamValue { get; set; }

    public float floatParamValue { get; set; }

    public string stringParamValue { get; set; } = "";

    public bool boolParamValue { get; set; }

    public void Init(NamedHandler handler)
    {
        Callback = handler;
        handler.Holder = this;
    }

    public void CopyFrom(VovDelegateDataholder other)
    {
        intParamValue = other.intParamValue;
        floatParamValue = other.floatParamValue;
        stringParamValue = other.stringParamValue;
        boolParamValue = other.boolParamValue;
    }

    /// <summary>Keeps each value under its type; of two with one type, the later.</summary>
    public void Take(IEnumerable<object> arguments)
    {
        foreach (var argument in arguments)
        {
            switch (argument)
            {
                case int number: intParamValue = number; break;
                case float number: floatParamValue = number; break;
                case string text: stringParamValue = text; break;
                case bool flag: boolParamValue = flag; break;
            }
        }
    }
}
