using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator3
{
    public static XmlDocument MigrateTo4(XmlDocument document, bool isLocal) => document;
}
