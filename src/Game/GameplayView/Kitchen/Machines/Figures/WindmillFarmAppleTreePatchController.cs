namespace Tillory.Behaviour.Gameplay;

/// <inheritdoc/>
public sealed class WindmillFarmAppleTreePatchController : FruitTreePatchController;
