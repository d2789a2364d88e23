using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator21
{
    public static XmlDocument MigrateTo22(XmlDocument document, bool isLocal) => document;
}
