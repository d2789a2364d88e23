/*
 * Restarts Province for players who are on it, have a record of it and have not won everything:
 * its levels, difficulties, upgrades and lessons are removed and the level becomes 0. Those who
 * won everything keep these and only leave certain endless farms. A restart also stamps the update
 * node with a reward, unless an earlier promise still holds.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Whoever is already on the last farm begins it again.</summary>
internal static class Migrator13
{
    private const string ProvinceFarmName = "Province";
    private const string MigrateUpdateCohort = "0160_Province_migrate";
    private const string OverridingUpdateCohort = "0140_migrate";

    private static readonly int[] MigratingEndlessFarmIndexes = [3, 18, 22];

    public static void MigrateTo14(XmlElement root)
    {
        if (root.Child("progress") is not { } progress || progress.GetAttribute("farm").Length == 0) return;
        if (progress.IsSet("last_level_won")) progress.LeaveEndlessFarms(MigratingEndlessFarmIndexes);
        else if (progress.GetAttribute("farm") == ProvinceFarmName && progress.Child("farm", ProvinceFarmName) is { } levels)
            BeginAgain(root, progress, levels);
    }

    private static void BeginAgain(XmlElement root, XmlElement progress, XmlElement levels)
    {
        levels.Remove();
        progress.MoveTo(ProvinceFarmName, 0);
        root.Child("autobalance").OrFail("Can't find autobalance node").Child("farm", ProvinceFarmName).Remove();
        root.Child("upgrades").OrFail("Can't find upgrades node").Child("farm", ProvinceFarmName).Remove();
        // Goes by the prefix of the name, so Province_Honey is found without a list of lessons.
        foreach (XmlElement tutorial in root.All($"tutorials/tutorial[starts-with(@name, '{ProvinceFarmName}')]")) tutorial.Remove();
        // A pending "0140_migrate" stamped 0.16.0 is kept while the game itself is 0.16.0. If the
        // stamped version yields null, the comparison is false and the new stamp is written.
        if (!IsPromisedMore(root.Child("update").OrFail("Can't find update node"))) root.StampUpdate("0.16.0", MigrateUpdateCohort);
    }

    /// <summary>The reward for the new order of farms still waits, and this version will hand it out.</summary>
    private static bool IsPromisedMore(XmlElement update) =>
        update.IsSet("pending_reward") && update.GetAttribute("cohort") == OverridingUpdateCohort
        && VersionInfo.FromString(update.GetAttribute("last_version"))?.ClientUniqueVer >= ProjectContextResolver.Version.ClientUniqueVer;
}
