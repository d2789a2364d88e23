using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator24
{
    public static XmlDocument MigrateTo25(XmlDocument document, bool isLocal) => document;
}
