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

    public TownWaits Waits { get; } = new();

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

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{Repairs} repairs in {WonLevels} won levels, the last {LastRepaired}; {LongestGap} levels between two at the most, "
            + $"{LongestSaving} to pay for one ({string.Join(", ", Late)}); "
        + $"the town gave {TownCoins} coins, {100.0 * TownCoins / Math.Max(1, LevelCoins):0} % of what levels paid; "
        + $"at the most people waited {Waits}; {Errors.Count} errors; {Speed:0} times as fast as life");
}
