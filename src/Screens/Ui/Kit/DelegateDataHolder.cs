namespace FiveChairs.Screens;

/// <summary>The arguments of a button's handler. Screens also read here which entry a button stands for.</summary>
public sealed class DelegateDataHolder
{
    public NamedHandler? Callback { get; private set; }

    public int IntParamValue { get; set; }

    public float FloatParamValue { get; set; }

    public string StringParamValue { get; set; } = "";

    public bool BoolParamValue { get; set; }

    public void Init(NamedHandler handler)
    {
        Callback = handler;
        handler.Holder = this;
    }

    public void CopyFrom(DelegateDataHolder other)
    {
        IntParamValue = other.IntParamValue;
        FloatParamValue = other.FloatParamValue;
        StringParamValue = other.StringParamValue;
        BoolParamValue = other.BoolParamValue;
    }

    /// <summary>Keeps each value under its type; of two with one type, the later.</summary>
    public void SetValues(IEnumerable<object> arguments)
    {
        foreach (var argument in arguments)
        {
            switch (argument)
            {
                case int number: IntParamValue = number; break;
                case float number: FloatParamValue = number; break;
                case string text: StringParamValue = text; break;
                case bool flag: BoolParamValue = flag; break;
            }
        }
    }
}
