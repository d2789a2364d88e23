namespace Tillory.Engine;

/// <param name="Name">Unique in the figure.</param>
/// <param name="Bone">The bone that moves the slot.</param>
/// <param name="Picture">What it shows in the setup pose, or -1 for nothing.</param>
public sealed record FigureSlot(string Name, int Bone, int Picture);
