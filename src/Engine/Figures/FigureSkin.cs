namespace Tillory.Engine;

/// <param name="Name">"default" changes nothing.</param>
/// <param name="Pictures">For each of the figure's pictures the one that is shown in its place.</param>
public sealed record FigureSkin(string Name, int[] Pictures);
