namespace Tillory.Common;

/// <summary>A machine at one of its upgrade levels.</summary>
public sealed record UpgradeMachineLevelPair
{
    public required string UpgradeName { get; init; }
    public int Level { get; init; }
}
