/*
 * Draws the gameplay page: money, lives, tutorials and comics on the left, boosters on the right
 * from x = 6. The left column depends on progress, with endless controls once the last regular
 * level is won and kitchen upgrades before that, if paid upgrades are on. Buttons call the game's
 * controllers directly, while the comics go through the owner as a task. Typed texts and the
 * selected booster are the state kept between draws.
 */
namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>Coins, lives, boosters, kitchens and lessons.</summary>
public sealed class GameplayDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    private string _setSoft = "1000000", _setSuns = "0", _addUnlimitedBoosterMinutes = "10";
    private int _curBoosterType;

    public override string Name => "Gameplay";

    private LivesController Lives => GameState.LivesController;
    private BoostersController Boosters => GameState.BoostersController;
    private UpgradesController Upgrades => GameState.UpgradesController;
    /// <summary>
    /// The booster that the minutes field and the finish button act on; the index must stay within
    /// the PreGame list.
    /// </summary>
    private BoosterType Selected => BoosterTypes.PreGame[_curBoosterType];

    public override void Draw()
    {
        if (ScopedWideNumberField(ref _setSoft, "set\nsoft", 0, 0, out int soft)) GameState.BalanceController.CheatSetSoft(soft);
        bool isEndless = GameState.ProgressController.IsLastRegularLevelWon;
        if (isEndless) DrawEndless();
        else if (Upgrades.IsPaidUpgradesEnabled) DrawKitchen();
        // The endless controls take rows 1 and 2, the kitchen ones rows 1 to 3, so the shared
        // buttons start at 3 or 4. Without paid upgrades rows 1 to 3 stay empty. A new control in
        // either block must move this number too.
        int row = isEndless ? 3 : 4;
        if (ScopedWideButton("Reset tutorials", 0, row)) ResetTutorials();
        // The cap is ignored, so lives can be added when they are already full.
        if (ScopedWideButton("Add 1 lives", 0, row + 1)) Lives.AddLives(1, Cheat, ignoreCap: true);
        if (ScopedWideButton("Sub 1 lives", 0, row + 2)) Lives.TrySubLives(1);
        if (ScopedWideButton("+1h unlimited lives", 0, row + 3)) Lives.AddUnlimitedLives(TimeDelta.FromHours(1), Cheat);
        if (ScopedWideButton("+1m unlimited lives", 0, row + 4)) Lives.AddUnlimitedLives(TimeDelta.FromMin(1), Cheat);
        if (ScopedWideButton("Reset unlimited lives", 0, row + 5)) Lives.CheatResetUnlimitedLives();
        if (ScopedWideButton("Show comics", 0, row + 6)) Owner.Run(ShowComics());
        DrawBoosters();
    }

    private void DrawEndless()
    {
        EndlessGameplayController endless = GameState.EndlessGameplayController;
        if (ScopedWideNumberField(ref _setSuns, "set\nsuns", 0, 1, out int suns)) endless.CheatSetSuns(suns);
        if (ScopedWideButton("Next endless stage", 0, 2)) endless.CheatAdvance();
    }

    private void DrawKitchen()
    {
        if (ScopedWideButton("Upgrade farm", 0, 1)) UpgradeFarm();
        if (ScopedWideButton("Reset upgrades\nto recommended", 0, 2)) Upgrades.CheatResetUpgradesToRecommended();
        if (ScopedWideButton("Reset upgrades\nto zero", 0, 3)) ResetUpgrades();
    }

    private void DrawBoosters()
    {
        ScopedLabel("<b>Boosters:</b>" + string.Concat(BoosterTypes.All.Select(type => $"\n{type}: {Boosters.GetBoosterAmount(type)}")), 6, 0, (6, 2));
        // Taking away a booster's own current amount leaves it at zero.
        if (ScopedWideButton("Nullify boosters", 6, 2))
            foreach (BoosterType type in BoosterTypes.All) Boosters.TrySubBooster(type, Boosters.GetBoosterAmount(type));
        ScopedLabel("<b>Unlimited boosters:</b>" + string.Concat(BoosterTypes.PreGame.Select(type => $"\n{type}: {DescribeTime(type)}")), 6, 3, (6, 2));
        // Steps to the next type and wraps round: with three types, index 2 goes to (2 + 1) % 3 =
        // 0. The controls below already use the new selection in the same draw.
        if (ScopedWideButton("Selected booster: " + Selected, 6, 5)) _curBoosterType = (_curBoosterType + 1) % BoosterTypes.PreGame.Count;
        if (ScopedWideNumberField(ref _addUnlimitedBoosterMinutes, "Add\nminutes", 6, 6, out int minutes)) AddMinutes(minutes);
        if (ScopedWideButton("Finish selected\nunlimited booster", 6, 7)) Boosters.CheatFinishUnlimitedBooster(Selected);
        if (ScopedWideButton("Finish all\nunlimited boosters", 6, 8))
            foreach (BoosterType type in BoosterTypes.PreGame) Boosters.CheatFinishUnlimitedBooster(type);
    }

    /// <summary>
    /// Both a missing time and a time of zero are shown as "none".
    /// </summary>
    private string DescribeTime(BoosterType type) => Boosters.GetUnlimitedBoosterTimeLeft(type) is { IsZero: false } left ? left.PrettyAuto : "none";

    private void AddMinutes(int minutes)
    {
        // Zero and negative input is ignored, so this field cannot shorten a running booster.
        if (minutes > 0) Boosters.AddUnlimitedBooster(Selected, TimeDelta.FromSpan(TimeSpan.FromMinutes(minutes)), Cheat);
    }

    private void UpgradeFarm()
    {
        // Upgrades go to the farm of the next regular level, one TryUpgrade for each name on its
        // list per press.
        string farm = GameState.ProgressController.NextRegularLevelId.FarmName;
        foreach (string upgrade in Upgrades.GetUpgradableUpgradeNames(farm)) Upgrades.TryUpgrade(farm, upgrade);
    }

    private void ResetUpgrades()
    {
        Upgrades.CheatResetUpgrades();
        // Deliveries are kept by another controller and would outlive the reset of the upgrades
        // themselves.
        GameState.UpgradesDeliveryController.CheatResetDeliveries();
    }

    private void ResetTutorials()
    {
        GameState.TutorialController.Reset();
        // Listeners are told after the reset, so they see the new state, and the save comes last.
        GameState.TutorialController.OnTutorialReset.Fire();
        GameState.Save();
    }

    private static async Task ShowComics()
    {
        IBundleWrapper bundle = await ComicsController.DownloadComicsBundles(FarmContext.Instance.BundlesLoader);
        await ComicsService.ShowComics();
        // Keeps the bundle wrapper referenced until the comics have ended; without this use after
        // the await it could be collected while they are still shown.
        GC.KeepAlive(bundle);
    }
}
