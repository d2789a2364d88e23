using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>The game now remembers who has won everything. Who did so before is seen from the record of the level that was the last one.</summary>
internal static class Migrator1
{
    /// <summary>The lowest number there is stands for a level that was not played; saves round it.</summary>
    private const float NotPlayed = float.MinValue * 0.999999f;

    public static void MigrateTo2(XmlElement root)
    {
        if (root.Child("update") is { } update)
        {
            string version = update.GetAttribute("last_version");
            if (version.Length == 0) throw new ArgumentException("Migrator1.MigrateLastVersion: no last version");
            if (version == "0.2.0") update.AddAttrValue("last_version", "0.2.1");
        }
        XmlElement? lastLevel = root.Child("autobalance").Child("farm", "Animal").Child("level", "79", "level_index");
        if (lastLevel?.GetAttrValue("difficulty", float.MinValue) > NotPlayed)
            root.Child("progress").OrFail("Migrator1.SetLastLevelWon: no progress node").AddAttrValue("last_level_won", true);
    }
}
