namespace Tillory.Gallery;

/// <summary>Lets the town live faster, or at its normal speed again.</summary>
public sealed class TownSpeed : Component, IClicked
{
    public required float Speed { get; init; }

    public void OnClicked(Touch touch) => MetaController.MetaGameplaySpeed = Speed;
}
