using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator13
{
    public static XmlDocument MigrateTo14(XmlDocument document, bool isLocal) => document;
}
