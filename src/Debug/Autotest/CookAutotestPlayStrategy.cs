namespace Tillory.Autotest;

/// <summary>Plays the same levels with the hands of a cook.</summary>
public sealed class CookAutotestPlayStrategy(IAutotestReports reports) : SimpleAutotestPlayStrategy(reports)
{
    protected override BaseAutotestPlayer CreatePlayer() => new CookAutotestPlayer(Reports);
}
