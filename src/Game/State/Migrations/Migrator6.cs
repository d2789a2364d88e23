using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator6
{
    public static XmlDocument MigrateTo7(XmlDocument document, bool isLocal) => document;
}
