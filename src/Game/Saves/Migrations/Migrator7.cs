using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>"Autumn" and "Sunny" changed their place in the order of farms: whoever is there begins "Lakehouse".</summary>
internal static class Migrator7
{
    public static void MigrateTo8(XmlElement root)
    {
        if (root.Child("progress") is not { } progress) return;
        string farm = progress.GetAttribute("farm");
        if (farm.Length == 0) throw new ArgumentException("Can't find current player's progress");
        if (farm is not ("Autumn" or "Sunny")) return;
        progress.MoveTo("Lakehouse", 0);
        root.StampUpdate(CommonMigrator.IsFreeCohort(root) ? "free_0100_migrate" : "0100_migrate");
    }
}
