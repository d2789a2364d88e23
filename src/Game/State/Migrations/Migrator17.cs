using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator17
{
    public static XmlDocument MigrateTo18(XmlDocument document, bool isLocal) => document;
}
