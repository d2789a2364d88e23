using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator0
{
    public static XmlDocument MigrateTo1(XmlDocument document, bool isLocal) => document;
}
