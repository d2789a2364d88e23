using System.Xml;

namespace Tillory.Core.State.Migrations;

internal static class Migrator12
{
    public static XmlDocument MigrateTo13(XmlDocument document, bool isLocal) => document;
}
