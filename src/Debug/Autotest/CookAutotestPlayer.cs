namespace Tillory.Autotest;

/// <summary>
/// Hands that cook like a person, and reach the game with nothing but taps. They find levels that are not fair, and whatever stands in the way
/// of a finger.
/// </summary>
public sealed class CookAutotestPlayer(IAutotestReports reports) : BaseAutotestPlayer(reports)
{
    private readonly WindowFinger _finger = new();
    private Cook? _cook;

    /// <summary>A person needs the time that the level gives.</summary>
    protected override bool IsHurried => false;

    protected override void InitRun() => _cook = new Cook(_finger, Level, Habits.Good, Chance.Game);

    protected override void DeinitRun() => _cook = null;

    protected override void Serve() => _cook!.Play();
}
