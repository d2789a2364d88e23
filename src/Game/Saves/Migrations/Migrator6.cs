using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Saves of version 6 are good as version 7.</summary>
internal static class Migrator6
{
    public static void MigrateTo7(XmlElement root) { }
}
