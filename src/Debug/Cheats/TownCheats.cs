namespace Tillory.Cheats;

/// <summary>Any town: its speed, its wishes, its old buildings, its purse and materials.</summary>
public static class TownCheats
{
    extension(MetaController town)
    {
        /// <summary>Added to the buildings that let the town grow.</summary>
        public static int MetaCheatProgressBuildingsCountAdditive
        {
            get => MetaController.ProgressBuildingsHandicap;
            set => MetaController.ProgressBuildingsHandicap = value;
        }

        /// <summary>What every house wants. Empty for whatever they like.</summary>
        public static string MetaCheatHouseQuestOverride
        {
            get => MetaController.WishOfAllHouses;
            set => MetaController.WishOfAllHouses = value;
        }

        public static void CheatSetMetaGameplaySpeed(float speed) => MetaController.MetaGameplaySpeed = speed;

        /// <summary>Everything that could be repaired by now is repaired, for nothing.</summary>
        public void CheatSkipRestorationObjectUnlocks() => Repair(town, town.IsRestorationObjectStepUnlocked);

        /// <summary>Everything is repaired, whether or not the player has come that far.</summary>
        public void CheatUnlockAllRestorationObjects() => Repair(town, static (_, _) => true);
    }

    extension(RuntimeMetaOrderLogic shop)
    {
        public void CheatAddStoredCoins(int coins) => shop.AddCoins(coins);
    }

    extension(CollectiblesController collectibles)
    {
        public void CheatSetCollectibleAmount(CollectibleType type, int amount) => collectibles.SetCollectibleAmount(type, amount);
    }

    private static void Repair(MetaController town, Func<string, MetaRestorationObjectStepInfo, bool> isWanted)
    {
        using UnsaveGroup repairs = town.Owner.BeginUnsaveGroup(saveAnyways: true);
        foreach (MetaRestorationObjectInfo building in town.RestorationObjectInfos)
            foreach (MetaRestorationObjectStepInfo step in building.StepInfos)
                if (isWanted(building.Name, step)) town.SetRestorationObjectStepUnlockShown(building.Name, step.Name);
    }
}
