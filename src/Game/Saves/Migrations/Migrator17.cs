using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Lives are saved in another form: the next load reads the old one, once.</summary>
internal static class Migrator17
{
    public static void MigrateTo18(XmlElement root) => root.Child("lives")?.AddAttrValue("migrated_0200", false);
}
