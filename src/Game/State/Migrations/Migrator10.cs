using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator10
{
    public static XmlDocument MigrateTo11(XmlDocument document, bool isLocal) => document;
}
