namespace Tillory.Cheats;

/// <summary>In a level: its end, its time, its customers.</summary>
public static class KitchenCheats
{
    private const int WinningPoints = 1000;

    extension(FarmManager level)
    {
        public void TryCheatSetTimeLeft(float seconds)
        {
            if (level.IsLevelActive) level.SetTimeLeft(seconds);
        }

        public void CheatWinLevel()
        {
            if (!level.IsLevelActive) return;
            level.ReachTarget();
            level.AddPoints(WinningPoints);
            level.StartCompleteLevel(forceWin: true);
        }
    }

    extension(VisitorsManager visitors)
    {
        /// <summary>The next kind, and one that has no name yet.</summary>
        public void CheatForceNextVisitorType() =>
            visitors.ForceVisitorType = (FarmVisitorType)(((int)visitors.ForceVisitorType + 1) % Enum.GetValues<FarmVisitorType>().Length);

        /// <summary>Fewer customers than there would be.</summary>
        public void TryCheatSetVisitorsLeft(int count)
        {
            if (!Configs.IsProd) visitors.LimitVisitorsLeft(count);
        }
    }

    extension(Visitor visitor)
    {
        /// <summary>The customer gets all dishes that are shown, whoever has them.</summary>
        public void CheatApply(DishHelper dishes)
        {
            if (!visitor.IsActive || !visitor.HaveActiveSlots) return;
            foreach (VisitorOrderSlot slot in visitor.Slots)
            {
                if (!slot.IsActive) continue;
                string foodName = slot.FoodName;
                slot.Apply(dishes.GetDishFromAliasOrFoodName(foodName), FarmerHandType.None);
                visitor.ApplyFood(foodName);
            }
            if (!visitor.IsLeaving && !visitor.TryFinish()) Log.TraceError(FarmLogTag.Behaviour, visitor, "Can't cheat finish visitor");
        }
    }
}
