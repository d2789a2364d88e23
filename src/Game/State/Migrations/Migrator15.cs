using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator15
{
    public static XmlDocument MigrateTo16(XmlDocument document, bool isLocal) => document;
}
