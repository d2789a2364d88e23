using System.Text;

namespace Tillory.Common;

/// <summary>The rules of the level that is being played.</summary>
public sealed class LevelParameters(LevelTarget targetType, int targetCount, LevelType levelType, List<LevelLimitType> limits)
{
    /// <summary>Zero for a level that ends with its last customer.</summary>
    public TimeDelta LevelTime { get; set; }

    /// <summary>0 when the level does not say how many customers come.</summary>
    public int LevelVisitors { get; set; }

    /// <summary>Until the first customer comes.</summary>
    public TimeDelta VisitorFirstSpawn { get; set; }

    /// <summary>A customer's patience.</summary>
    public TimeDelta VisitorWait { get; set; }

    /// <summary>From one customer to the next.</summary>
    public TimeDelta VisitorSpawn { get; set; }

    /// <summary>The same while nobody is there to be served; zero where that changes nothing.</summary>
    public TimeDelta VisitorQuietSpawn { get; set; }

    /// <summary>In seconds.</summary>
    public float ComboCooldown { get; set; }

    public LevelTarget LevelTargetType { get; } = targetType;
    public int LevelTargetCount { get; } = targetCount;
    public LevelType LevelType { get; } = levelType;
    public List<LevelLimitType> LevelLimits { get; } = limits;

    public string ToDebugString()
    {
        var text = new StringBuilder();
        text.AppendLine($"Target Type: {LevelTargetType.ConvertToString()}");
        text.AppendLine($"Target Count: {LevelTargetCount}");
        text.AppendLine($"Level Type: {LevelType.ConvertToString()}");
        if (!LevelTime.IsZero) text.AppendLine($"Level Time: {LevelTime.Pretty}");
        if (LevelVisitors > 0) text.AppendLine($"Level Visitors: {LevelVisitors}");
        if (LevelLimits.Count > 0) text.AppendLine("Level Limits:");
        foreach (LevelLimitType limit in LevelLimits) text.AppendLine(limit.ConvertToString());
        text.AppendLine($"Visitor First Spawn: {VisitorFirstSpawn.Pretty}");
        text.AppendLine($"Visitor Spawn: {VisitorSpawn.Pretty}");
        if (!VisitorQuietSpawn.IsZero) text.AppendLine($"Visitor Quiet Spawn: {VisitorQuietSpawn.Pretty}");
        text.AppendLine($"Visitor Wait: {VisitorWait.Pretty}");
        return text.ToString();
    }
}
