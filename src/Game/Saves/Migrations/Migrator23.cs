using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Panic buttons are worth something else: whoever has some is compensated, once.</summary>
internal static class Migrator23
{
    public static void MigrateTo24(XmlElement root)
    {
        XmlElement? panicButton = root.Child("boosters").Child("boosters").Child("booster", "PanicButton", "type");
        if (panicButton.IsSet("unlocked") && panicButton.Number("amount") > 0) root.Child("boosters")!.AddAttrValue("migrate_0280", true);
    }
}
