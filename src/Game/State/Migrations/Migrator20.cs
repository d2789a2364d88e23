using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator20
{
    public static XmlDocument MigrateTo21(XmlDocument document, bool isLocal) => document;
}
