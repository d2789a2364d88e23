using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator1
{
    public static XmlDocument MigrateTo2(XmlDocument document, bool isLocal) => document;
}
