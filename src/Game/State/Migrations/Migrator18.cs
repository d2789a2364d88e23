using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator18
{
    public static XmlDocument MigrateTo19(XmlDocument document, bool isLocal) => document;
}
