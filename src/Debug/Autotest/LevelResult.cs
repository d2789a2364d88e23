/*
 * Gathers the runs of one level: AppendLevelRunResult adds them one by one, and ToJson writes what
 * has been gathered by then, without the level's id.
 */
using System.Globalization;

namespace Tillory.Autotest;

/// <summary>How a level went, over all its tries.</summary>
public sealed record LevelResult(LevelId LevelId, LevelTarget LevelTargetType, int LevelTargetCount, float LevelTime)
{
    public int Tries { get; private set; }

    /// <summary>What the won try has brought.</summary>
    public int SoftGained { get; private set; }

    /// <inheritdoc cref="SoftGained"/>
    public int ComboSoftGained { get; private set; }

    public void AppendLevelRunResult(LevelRunResult run, bool isWon)
    {
        Tries++;
        // A lost try changes neither sum, and a win replaces them instead of adding: lost, then
        // won with 40 and 5, gives 2 tries, 40 and 5.
        if (isWon) (SoftGained, ComboSoftGained) = (run.SoftGained, run.ComboSoftGained);
    }

    /// <summary>
    /// The invariant culture keeps a time of 1.5 from becoming "1,5" under other regional settings.
    /// </summary>
    public string ToJson() => AutotestUtils.ToFlatJson(
    [
        ("level_target_type", LevelTargetType.ConvertToString()),
        ("level_target_count", Write(LevelTargetCount)),
        ("level_timer", LevelTime.ToString(CultureInfo.InvariantCulture)),
        ("tries", Write(Tries)),
        ("soft_gained", Write(SoftGained)),
        ("combo_soft_gained", Write(ComboSoftGained)),
    ]);

    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);
}
