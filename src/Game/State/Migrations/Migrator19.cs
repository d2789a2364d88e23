using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator19
{
    public static XmlDocument MigrateTo20(XmlDocument document, bool isLocal) => document;
}
