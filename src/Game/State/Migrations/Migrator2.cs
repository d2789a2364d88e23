using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator2
{
    public static XmlDocument MigrateTo3(XmlDocument document, bool isLocal) => document;
}
