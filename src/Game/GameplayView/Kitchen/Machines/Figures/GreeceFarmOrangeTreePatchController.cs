namespace Tillory.Behaviour.Gameplay;

/// <inheritdoc/>
public sealed class GreeceFarmOrangeTreePatchController : FruitTreePatchController;
