using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator9
{
    public static XmlDocument MigrateTo10(XmlDocument document, bool isLocal) => document;
}
