using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator14
{
    public static XmlDocument MigrateTo15(XmlDocument document, bool isLocal) => document;
}
