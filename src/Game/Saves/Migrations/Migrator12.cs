using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Saves of version 12 need the same once more.</summary>
internal static class Migrator12
{
    public static void MigrateTo13(XmlElement root) => Migrator11.MigrateTo12(root);
}
