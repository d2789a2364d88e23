namespace Tillory.Common.SpriteSetups;

/// <summary>The picture that stands for a farm.</summary>
public sealed class FarmIconSpriteSetup : Record
{
    /// <summary>Its picture stands where there is no further farm.</summary>
    public const string NoFarmName = "NoFarm";

    public required string FarmName { get; init; }
    public Sprite? Icon { get; init; }
}
