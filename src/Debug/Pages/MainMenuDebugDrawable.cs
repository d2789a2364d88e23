/*
 * Builds the list of pages for the main menu and leaves showing them to the base class.
 * CreateMenus is run through once by the base constructor, so the order of the yields is the order
 * of the tabs.
 */
using Tillory.Starter.DebugDrawables.Menus;

namespace Tillory.Starter.DebugDrawables;

/// <summary>All pages there are.</summary>
public sealed class MainMenuDebugDrawable(MainMenuStarter starter) : PagesDebugDrawable<MainMenuStarter>(starter, CreateMenus)
{
    private static IEnumerable<BaseDebugMenu> CreateMenus(IDebugMenuOwner owner)
    {
        yield return new MiscDebugMenu(owner);
        yield return new GameplayDebugMenu(owner);
        yield return new MetaDebugMenu(owner);
        yield return new LevelChoiceDebugMenu(owner);
        yield return new TimeDebugMenu(owner);
        yield return new ABTestsDebugMenu(owner);
        yield return new MetaAdDebugMenu(owner);
        // Without a portal there is no such page. Like the achievements flag below, this is
        // checked while the pages are built, so a later change does not add or remove a tab.
        if (PlatformAccounts.Portal is { } portal) yield return new AgRuDebugMenu(owner, portal);
        yield return new CrossPromoDebugMenu(owner);
        yield return new SegmentationDebugMenu(owner);
        yield return new SalesDebugMenu(owner);
        yield return new StrikeEventDebugMenu(owner);
        if (GameState.Instance.DefsController.GetFeature(FeatureNames.Achievements)) yield return new AchievementsDebugMenu(owner);
        yield return new AnalyticsDebugMenu(owner);
        yield return new AdvertisementDebugMenu(owner);
        yield return new AutotestDebugMenu(owner);
        yield return new LogDebugMenu(owner);
        yield return new CustomAnalyticsDebugMenu(owner);
        yield return new AppDetectDebugMenu(owner);
    }
}
