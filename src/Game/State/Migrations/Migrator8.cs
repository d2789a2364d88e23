using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator8
{
    public static XmlDocument MigrateTo9(XmlDocument document, bool isLocal) => document;
}
