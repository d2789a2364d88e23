namespace Tillory.ContentBuilder.Levels;

/// <summary>A road of wins in a row: the levels in their order, each with the machines of its kitchen.</summary>
/// <param name="Guests">Who comes to its levels.</param>
/// <param name="Line">Where it begins in its file.</param>
public sealed record Road(string Name, string Guests, int Line)
{
    public List<(LevelPlan Plan, string Machines)> Levels { get; } = [];
}
