using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator4
{
    public static XmlDocument MigrateTo5(XmlDocument document, bool isLocal) => document;
}
