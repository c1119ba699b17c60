namespace FiveChairs.Stage;

/// <summary>The number that people write here lies between these two, or is one of them.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class MinMaxRangeAttribute(float minLimit, float maxLimit) : Attribute
{
    public float MinLimit { get; } = minLimit;

    public float MaxLimit { get; } = maxLimit;
}
