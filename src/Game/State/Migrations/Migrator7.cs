using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator7
{
    public static XmlDocument MigrateTo8(XmlDocument document, bool isLocal) => document;
}
