using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator22
{
    public static XmlDocument MigrateTo23(XmlDocument document, bool isLocal) => document;
}
