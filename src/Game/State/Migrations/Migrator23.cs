using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator23
{
    public static XmlDocument MigrateTo24(XmlDocument document, bool isLocal) => document;
}
