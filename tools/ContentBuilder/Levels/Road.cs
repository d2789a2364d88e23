namespace Tillory.ContentBuilder.Levels;

/// <summary>A road of wins in a row: the levels in their order, each with the machines of its kitchen.</summary>
/// <param name="Guests">Who comes to its levels.</param>
/// <param name="Building">Stands for it in the town. Null for a road with a map.</param>
/// <param name="Line">Where it begins in its file.</param>
public sealed record Road(string Name, string Guests, string? Building, int Line)
{
    public List<(LevelPlan Plan, string Machines)> Levels { get; } = [];
}
