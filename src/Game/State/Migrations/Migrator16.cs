using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator16
{
    public static XmlDocument MigrateTo17(XmlDocument document, bool isLocal) => document;
}
