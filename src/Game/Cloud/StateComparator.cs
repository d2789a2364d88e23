using System.Xml;

namespace Tillory.Core.Controller;

/// <summary>
/// Tells which of two saved games a player would want to keep: the one that is further, else the one with more bought, more tries, more time in it.
/// In doubt that of this device.
/// </summary>
public sealed class StateComparator(
    ProgressController progress, ShopController shop, TimeInGameController timeInGame, EndlessGameplayController endless, FarmController farms)
    : IStateComparator<XmlDocument>
{
    private enum SubStateComparisonResult
    {
        Local,
        Remote,
        Equal,

        /// <summary>The stored game does not say.</summary>
        Fail,
    }

    public StateCompareResult Compare(XmlDocument? remote)
    {
        if (remote == null)
        {
            Log.TraceError(LogTag.BrainCloud, "StateComparator.Compare: remote state is null");
            return StateCompareResult.Unspecified;
        }
        if (remote.SelectFirstNode("root") is not { } root)
        {
            Log.TraceError(LogTag.BrainCloud, "StateComparator.Compare: can't find remote state root node");
            return StateCompareResult.Unspecified;
        }
        bool isChangedExternally = root.GetAttrValue("changed_externally", false);
        SubStateComparisonResult progressResult = CompareProgress(root);
        SubStateComparisonResult purchases = ComparePurchaseCount(root);
        SubStateComparisonResult attempts = CompareLevelAttempts(root);
        SubStateComparisonResult time = CompareTimeInGame(root);

        if (isChangedExternally || progressResult == SubStateComparisonResult.Remote) return StateCompareResult.Remote;
        if (progressResult != SubStateComparisonResult.Equal) return StateCompareResult.Local;
        foreach (SubStateComparisonResult result in (SubStateComparisonResult[])[purchases, attempts, time])
        {
            if (result == SubStateComparisonResult.Remote) return StateCompareResult.Remote;
            if (result == SubStateComparisonResult.Local) return StateCompareResult.Local;
        }
        return StateCompareResult.Local;
    }

    private static SubStateComparisonResult CompareNumbers(long local, long remote) =>
        local > remote ? SubStateComparisonResult.Local : local < remote ? SubStateComparisonResult.Remote : SubStateComparisonResult.Equal;

    private static SubStateComparisonResult Miss(string message)
    {
        Log.TraceException(new StateComparisonException(message));
        return SubStateComparisonResult.Fail;
    }

    private static long CountTries(XmlNode progressNode) =>
        progressNode.SelectNodes("farm")!.Cast<XmlNode>()
            .SelectMany(static farm => farm.GetAttrValue("progress", "").Split('|'))
            .Select(static level => level.Split(','))
            .Sum(static parts => parts.Length == 3 && ParsingExtensions.TrySafeParseToInt(parts[2], out int tries) ? (long)tries : 0)
        + (progressNode.SelectFirstNode("endless")?.GetAttrValue("total_tries", 0) ?? 0);

    private SubStateComparisonResult CompareProgress(XmlNode root)
    {
        if (root.SelectFirstNode(progress.Name) is not { } node) return SubStateComparisonResult.Fail;
        return (progress.IsLastRegularLevelWon, node.GetAttrValue("last_level_won", false)) switch
        {
            (true, true) => CompareEndlessProgress(root),
            (true, false) => SubStateComparisonResult.Local,
            (false, true) => IsOfThisGame(root, node) ? SubStateComparisonResult.Remote : SubStateComparisonResult.Local,
            _ => CompareRegularProgress(node),
        };
    }

    // A game that was won in another version may have been another, shorter one.
    private bool IsOfThisGame(XmlNode root, XmlNode progressNode) =>
        root.GetAttrValue("client", 0) == ProjectContextResolver.Version.ClientUniqueVer
        || progressNode.SelectNodes("farm")!.Cast<XmlNode>().FirstOrDefault(farm => farm.GetAttrValue("name", "") == progress.NextLevelId?.FarmName)
            is { } next && next.GetAttrValue("progress", "").Length > 0;

    private SubStateComparisonResult CompareRegularProgress(XmlNode progressNode)
    {
        LevelId remote = LevelId.FromXmlNode(progressNode);
        LevelId? local = progress.NextLevelId;
        if (farms.IsLevelIdLess(remote, local)) return SubStateComparisonResult.Local;
        return remote.Equals(local) ? SubStateComparisonResult.Equal : SubStateComparisonResult.Remote;
    }

    private SubStateComparisonResult CompareEndlessProgress(XmlNode root)
    {
        if (root.SelectFirstNode("endless") is not { } node) return Miss("StateComparator.CompareEndlessProgress: can't find endless node");
        if (!node.GetAttrValue("active", false)) return endless.IsActive ? SubStateComparisonResult.Local : SubStateComparisonResult.Equal;
        if (!endless.IsActive) return SubStateComparisonResult.Remote;
        foreach ((int local, string remote) in ((int, string)[])
            [(endless.PumpkinsCompleted, "pumpkins_completed"), (endless.PumpkinIndex, "pumpkin"), (endless.CurStageIndex, "stage"), (endless.Suns, "suns")])
        {
            SubStateComparisonResult result = CompareNumbers(local, node.GetAttrValue(remote, 0));
            if (result != SubStateComparisonResult.Equal) return result;
        }
        return SubStateComparisonResult.Equal;
    }

    private SubStateComparisonResult ComparePurchaseCount(XmlNode root) =>
        root.SelectFirstNode(shop.Name) is { } node
            ? CompareNumbers(shop.PurchaseCount, node.SelectFirstNode("payments")?.SelectNodes("payment")!.Count ?? 0)
            : SubStateComparisonResult.Fail;

    private SubStateComparisonResult CompareLevelAttempts(XmlNode root) =>
        root.SelectFirstNode(progress.Name) is { } node
            ? CompareNumbers(progress.TotalLevelTries, CountTries(node))
            : Miss("StateComparator.CompareLevelAttempts: can't find progress node");

    private SubStateComparisonResult CompareTimeInGame(XmlNode root)
    {
        if (root.SelectFirstNode(timeInGame.Name) is not { } node) return SubStateComparisonResult.Fail;
        float remote = node.GetAttrValue("total_time_in_game", 0f), local = timeInGame.TotalTimeInGame;
        if (remote > local) return SubStateComparisonResult.Remote;
        float tolerance = Math.Max(1e-6f * Math.Max(Math.Abs(local), Math.Abs(remote)), 8 * float.Epsilon);
        return Math.Abs(local - remote) < tolerance ? SubStateComparisonResult.Equal : SubStateComparisonResult.Local;
    }
}
