namespace Tillory.Common;

/// <summary>A machine at one of its upgrade levels. Tables of pictures are keyed by it.</summary>
public sealed record UpgradeMachineLevelPair(string UpgradeName = "", int Level = 0);
