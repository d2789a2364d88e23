using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Instant cooking becomes the accelerator, and two lessons are marked for those who need no second one.</summary>
internal static class Migrator14
{
    private static readonly string[] CombiningUpdateCohorts = ["0140_migrate", "0160_Province_migrate"];

    public static void MigrateTo15(XmlElement root)
    {
        if (root.Child("boosters") is { } boosters && boosters.GetAttribute("force_locked_booster").Length > 0)
            boosters.AddAttrValue("force_locked_booster", "Unknown");
        root.RenameBooster("InstantCooking", "CharacterAccelerator");
        if (CombiningUpdateCohorts.Contains(root.Child("update")?.GetAttribute("cohort"))) root.StampUpdate("0.18.0", "0170_migrate");
        if (root.Child("tutorials") is not { } tutorials) return;
        FinishUnless(tutorials, "Common_UpgradesShop", "Common_UpgradesShop_DeliveryUpdate");
        FinishUnless(tutorials, "Booster_InstantCooking", "Boosters_Migrate0170");
    }

    /// <summary>Whoever has not had the old lesson gets the one that replaced it, and needs none about the difference.</summary>
    private static void FinishUnless(XmlElement tutorials, string oldLesson, string difference)
    {
        if (tutorials.Child("tutorial", oldLesson).IsSet("value")) return;
        XmlElement tutorial = tutorials.AddChild("tutorial");
        tutorial.AddAttrValue("name", difference);
        tutorial.AddAttrValue("value", true);
    }
}
