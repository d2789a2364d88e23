namespace Tillory.Balance;

/// <summary>What one player does.</summary>
internal static class Journey
{
    /// <summary>In place of a farm's name.</summary>
    public const string AllFarms = "all";

    /// <summary>Goes through everything, and tells every error. False when there was one.</summary>
    public static bool Tell(Habits habits, int seed)
    {
        using var campaign = new Campaign(habits, seed);
        Play[] all = [.. campaign.RunAll(Crowd.MaxTries)];
        Console.WriteLine($"{all.Length} levels played, {all.Count(static play => play.IsWon)} won, {campaign.Errors.Count} errors");
        foreach (string error in campaign.Errors.Distinct()) Console.WriteLine(error);
        return campaign.Errors.Count == 0;
    }

    /// <summary>Goes through a farm, and writes each level down for <see cref="Crowd"/>.</summary>
    public static void Write(string farm, Habits habits, int seed, int levels, int tries, bool lovesTown)
    {
        using var campaign = new Campaign(habits, seed) { BetweenLevels = lovesTown ? CareForTown(seed) : Campaign.BuyUpgrades };
        foreach (Play play in campaign.Run(farm == AllFarms ? "" : farm, levels, tries)) Console.WriteLine(Crowd.Write(play));
        foreach (string error in campaign.Errors.Distinct()) Console.WriteLine(error.ReplaceLineEndings(" "));
    }

    /// <summary>Plays one level on thirty days, and tells how that went.</summary>
    public static void Probe(LevelId level, Habits habits)
    {
        using var campaign = new Campaign(habits, 1);
        Play[] all = [.. Enumerable.Range(1, 30).Select(seed => campaign.PlayOnce(level, seed))];
        int won = all.Count(static play => play.IsWon) * 100 / all.Length, broken = all.Count(static play => play.IsBroken) * 100 / all.Length;
        // Every third will do.
        IEnumerable<int> reached = all.Where(static play => !play.IsBroken).Select(static play => play.Progress).Order().Where(static (_, i) => i % 3 == 0);
        Console.WriteLine($"{level.LevelIndex + 1,3} {habits.Name,-9} wins {won,3} %, breaks the rule {broken,3} %, "
            + $"reaches {string.Join(' ', reached)}, {all.Average(static play => play.Seconds):0} s");
    }

    private static Action<LevelId> CareForTown(int seed)
    {
        var chance = new Chance((ulong)seed);
        GameState? home = null;
        TownPlayer? player = null;
        return next =>
        {
            Campaign.BuyUpgrades(next);
            // A game that was closed and opened again has its town anew.
            if (home != GameState.Instance) player = TownPlayer.MoveIn(home = GameState.Instance, chance);
            player!.Visit();
        };
    }
}
