using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator11
{
    public static XmlDocument MigrateTo12(XmlDocument document, bool isLocal) => document;
}
