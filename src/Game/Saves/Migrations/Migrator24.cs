/*
 * Removes the roads whose x is exactly -1; a town without the roads node is logged and otherwise
 * left alone, since the search then finds nothing.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Some roads were laid outside the town.</summary>
internal static class Migrator24
{
    public static void MigrateTo25(XmlElement root)
    {
        if (root.Child("meta") is not { } meta) return;
        if (meta.Child("placed_roads") == null) Log.TraceError(FarmLogTag.Migrator24, "Placed roads node is null");
        foreach (XmlElement road in meta.All("placed_roads/road").Where(static road => road.Number("x") == -1)) road.Remove();
    }
}
