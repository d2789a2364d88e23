/*
 * Rebuilds the booster records of a save, with a migration_0190_info node under "update" as the
 * running tally. MigrateTo16 first settles the level in "America", then removes old records while
 * it adds their amounts to the tally, and AddNewBoosters finally reads the sums back to create new
 * records. That order matters: the level must be final and the sums complete before the last step
 * decides what is unlocked. A save without a progress node gets the empty tally node and no other
 * change.
 */
using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>The old boosters make room for new ones, and the farm "America" has only 40 levels.</summary>
internal static class Migrator15
{
    private const string OldPregameBoosterName = "DoubleIncome";
    private const string NewPregameBoosterName = "Zen";
    private const string NewIngameBoosterName = "PanicButton";
    private const string CharacterAcceleratorBoosterName = "CharacterAccelerator";
    private const string ShieldBoosterName = "Shield";

    private static readonly string[] OldIngameBoostersNames = ["Basket", "Apple", "Petard"];

    private static readonly string[] UpgradesToMigrateForAmerica40 =
        ["CheeseFactory", "BreadOven", "TomatoGardenBed", "MilletGardenBed", "Cow", "Chicken", "bread", "milk", "cheese", "eggs"];

    /// <summary>The level of "America" from which the player has a booster.</summary>
    private static readonly (string Type, int Level)[] BoostersUnlockLevels =
    [
        (CharacterAcceleratorBoosterName, 9),
        (NewIngameBoosterName, 12),
        (NewPregameBoosterName, 15),
        (ShieldBoosterName, 19),
        ("Tractor", 23),
    ];

    /// <summary>The first version whose players had accelerators.</summary>
    private static readonly VersionInfo AcceleratorVersion = new(0, 17, 0, 0);

    public static void MigrateTo16(XmlElement root)
    {
        XmlElement stock = root.GetOrAdd("update").AddChild("migration_0190_info");
        if (root.Child("progress") is not { } progress) return;
        root.SkipComics();
        if (progress.GetAttribute("farm") == "America" && progress.Number("level") > 14) ShortenAmerica(root, progress);

        // Newer saves keep their accelerator record as it is, and AddNewBoosters then passes over
        // that type because it finds the record.
        if (HasOldAccelerators(root))
        {
            stock.AddAttrValue("show_accelerator_conversion", true);
            TakeBoosters(root, CharacterAcceleratorBoosterName, CharacterAcceleratorBoosterName, stock);
        }
        ReplaceBooster(root, OldPregameBoosterName, NewPregameBoosterName, stock);
        foreach (string name in OldIngameBoostersNames) ReplaceBooster(root, name, NewIngameBoosterName, stock);
        // The shield is taken under its own name, so its record is built again below with the same
        // amount but with "unlocked" worked out from the level.
        TakeBoosters(root, ShieldBoosterName, ShieldBoosterName, stock);
        if (root.Child("boosters").Child("boosters") is { } boosters) AddNewBoosters(boosters, progress, stock);
    }

    private static void ShortenAmerica(XmlElement root, XmlElement progress)
    {
        root.CancelDeliveries();
        // Level 15 goes up to 29 and level 45 comes down to it, while 14 is left alone by the
        // caller. As 29 is above the highest unlock level, 23, these players have every booster of
        // the table open.
        progress.AddAttrValue("level", 29);
        if (root.Child("upgrades").Child("farm", "America") is not { } farm) return;
        foreach (string name in UpgradesToMigrateForAmerica40) farm.SetUpgrade(name, 1);
        root.StampUpdate("0.19.0", "0190_america_40_migrate");
    }

    private static bool HasOldAccelerators(XmlElement root) =>
        root.All("boosters//booster").Any(booster => booster.IsSet("unlocked"))
        && VersionInfo.FromString(root.Child("analytics").Child("version")?.GetAttribute("last_app_version")) < AcceleratorVersion;

    private static void ReplaceBooster(XmlElement root, string oldType, string newType, XmlElement stock)
    {
        // Taking comes before renaming because TakeBoosters finds the records by their old type.
        TakeBoosters(root, oldType, newType, stock);
        root.RenameBooster(oldType, newType);
        if (root.Child("advertisement") is not { } advertisement) return;
        foreach (string reward in new[] { "current_in_game_reward_id", "last_in_game_reward_id" })
            if (advertisement.GetAttribute(reward) == oldType) advertisement.AddAttrValue(reward, newType);
    }

    /// <summary>Counts them for the new record of that booster.</summary>
    private static void TakeBoosters(XmlElement root, string oldType, string newType, XmlElement stock)
    {
        // Old types that share a new one add up: 2 "Basket", 3 "Apple" and 1 "Petard" give a
        // panicbutton_amount of 6. The records come as an array, so removing them does not disturb
        // the loop.
        foreach (XmlElement booster in root.All($"boosters/boosters/*[@type='{oldType}']"))
        {
            stock.Increase(AmountOf(newType), booster.Number("amount"));
            booster.Remove();
        }
    }

    /// <summary>What the player has of a booster waits until their level opens it.</summary>
    private static void AddNewBoosters(XmlElement boosters, XmlElement progress, XmlElement stock)
    {
        foreach ((string type, int unlockLevel) in BoostersUnlockLevels)
        {
            int amount = stock.Number(AmountOf(type));
            bool isUnlocked = progress.GetAttribute("farm") != "America" || progress.Number("level") >= unlockLevel;
            // In "America" at level 10, 3 "Zen" become a locked record with amount 3, since 15 is
            // not reached. With none in stock there is no record at all, while an open booster
            // gets one even with amount 0.
            if (boosters.Child("booster", type, "type") != null || (!isUnlocked && amount == 0)) continue;
            XmlElement booster = boosters.AddChild("booster");
            booster.AddAttrValue("type", type);
            booster.AddAttrValue("amount", amount);
            booster.AddAttrValue("unlocked", isUnlocked);
        }
    }

    private static string AmountOf(string type) => $"{type.ToLowerInvariant()}_amount";
}
