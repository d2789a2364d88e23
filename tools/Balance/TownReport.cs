using System.Globalization;

namespace Tillory.Balance;

/// <summary>What three weeks in a town were like.</summary>
internal sealed class TownReport
{
    private int _lastRepair;

    /// <summary>Lived through, and how many in a second of one processor.</summary>
    public double Seconds { get; set; }

    /// <inheritdoc cref="Seconds"/>
    public double Speed { get; set; }

    public int WonLevels { get; set; }
    public int Repairs { get; private set; }
    public string LastRepaired { get; private set; } = "";

    /// <summary>Won levels between two repairs, at the most.</summary>
    public int LongestGap { get; private set; }

    /// <summary>Won levels from the one that brought a repair until it was paid, at the most.</summary>
    public int LongestSaving { get; private set; }

    /// <summary>Seconds that somebody stood at the head of a queue, at the most.</summary>
    public double LongestWait { get; private set; }

    /// <summary>Where that was, and for what.</summary>
    public string WaitedAt { get; private set; } = "";

    /// <summary>Seconds that a house waited for what it wanted, at the most.</summary>
    public double LongestWish { get; private set; }

    /// <summary>Which, and for what.</summary>
    public string Wished { get; private set; } = "";

    public int LevelCoins { get; set; }
    public int TownCoins { get; set; }
    /// <summary>Repairs that took more than one level to pay, with how many.</summary>
    public List<string> Late { get; } = [];

    public List<string> Errors { get; } = [];

    public void OnRepaired(MetaRestorationStep step, int dueLevel)
    {
        Repairs++;
        LongestGap = Math.Max(LongestGap, WonLevels - _lastRepair);
        if (WonLevels - dueLevel > 1) Late.Add($"{step.ObjectName} {WonLevels - dueLevel}");
        LongestSaving = Math.Max(LongestSaving, WonLevels - dueLevel);
        _lastRepair = WonLevels;
        LastRepaired = step.ObjectName;
    }

    public void OnWaited(double seconds, string place)
    {
        if (seconds <= LongestWait) return;
        LongestWait = seconds;
        WaitedAt = place;
    }

    public void OnWished(double seconds, string what)
    {
        if (seconds <= LongestWish) return;
        LongestWish = seconds;
        Wished = what;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{Repairs} repairs in {WonLevels} won levels, the last {LastRepaired}; {LongestGap} levels between two at the most, "
            + $"{LongestSaving} to pay for one ({string.Join(", ", Late)}); "
        + $"the town gave {TownCoins} coins, {100.0 * TownCoins / Math.Max(1, LevelCoins):0} % of what levels paid; "
        + $"{LongestWait:0} s at the head of a queue at the most, {WaitedAt}; "
        + $"{LongestWish:0} s with one wish, {Wished}; {Errors.Count} errors; {Speed:0} times as fast as life");
}
