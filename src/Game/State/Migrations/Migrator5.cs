using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator5
{
    public static XmlDocument MigrateTo6(XmlDocument document, bool isLocal) => document;
}
