using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>The cow of the first farm has only one upgrade left.</summary>
internal static class Migrator11
{
    public static void MigrateTo12(XmlElement root)
    {
        XmlElement? cow = root.Child("upgrades").OrFail("Can't find upgrades node").Child("farm", "America").Child("upgrade", "Cow");
        if (cow.Number("level") > 1) cow!.AddAttrValue("level", 1);
    }
}
