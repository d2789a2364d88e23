/*
 * Draws progress through the MetaAd sets and steps and lets a tester reset, advance or overwrite
 * it. The numbers live in AdvertisementController; the page keeps just the texts of its three
 * fields. Those are filled on creation and again after each typed change, which runs through
 * Change.
 */
namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>The films of the town: how far the player has come with them.</summary>
public sealed class MetaAdDebugMenu : BaseDebugMenu
{
    private string _setSetIndex = "", _setStepIndex = "", _setWatchedToday = "";

    /// <summary>
    /// Fills the fields with the current numbers, so they do not start out empty.
    /// </summary>
    public MetaAdDebugMenu(IDebugMenuOwner owner) : base(owner) => ShowValues();

    public override string Name => "MetaAd";

    private AdvertisementController Ads => GameState.AdvertisementController;

    public override void Draw()
    {
        // With the feature off, neither progress nor controls are shown.
        if (!GameState.DefsController.GetFeature(FeatureNames.MetaAd))
        {
            ScopedLabel("MetaAd feature is disabled", 0, 0, (6, 4));
            return;
        }
        ScopedLabel(Describe(), 0, 0, (6, 3));
        if (ScopedWideButton("Force reset", 0, 3)) Ads.CheatResetMetaAd();
        if (ScopedWideButton("Force advance", 0, 4)) Ads.AdvanceMetaAd();
        if (ScopedWideNumberField(ref _setSetIndex, "set\nset index", 0, 5, out int set)) Change(() => Ads.CheatSetMetaAdSetIndex(set));
        if (ScopedWideNumberField(ref _setStepIndex, "set\nstep index", 0, 6, out int step)) Change(() => Ads.CheatSetMetaAdStepIndex(step));
        if (ScopedWideNumberField(ref _setWatchedToday, "set\nwatched today", 0, 7, out int count)) Change(() => Ads.CheatSetMetaAdDailySetCount(count));
    }

    private string Describe()
    {
        string access = $"Is unlocked: {Ads.IsMetaAdUnlocked}\nCan show: {Ads.CanShowMetaAd}";
        // While locked, the text stops here and the reset time, sets and steps are not read.
        if (!Ads.IsMetaAdUnlocked) return access;
        // Time left is measured against the game's interpolated time, not the device clock.
        TimeSpan left = Ads.MetaAdNextResetTime - GameState.TimeController.InterpolatedTime;
        // Indexes count from 0, so the number after the slash is the last valid index: five sets
        // give "/ 4". The daily line is a count and shows its maximum as it is.
        return $"""
            {access}
            Until next reset: {TimeDelta.FromSpan(left).Pretty}
            Watched today: {Ads.MetaAdDailySetCount} / {Ads.MetaAdvertisementInfo.MaxDailySets}
            Current set index: {Ads.MetaAdvertisementCurSetIndex} / {Ads.MetaAdvertisementInfo.SetInfos.Count - 1}
            Current step index: {Ads.MetaAdvertisementCurStepIndex} / {Ads.MetaAdvertisementCurSetInfo.StepInfos.Count - 1}
            """;
    }

    private void Change(Action change)
    {
        // The change must come before the reading, so that the fields show what the controller
        // holds now and not what was typed.
        change();
        ShowValues();
    }

    private void ShowValues() =>
        (_setSetIndex, _setStepIndex, _setWatchedToday) =
            ($"{Ads.MetaAdvertisementCurSetIndex}", $"{Ads.MetaAdvertisementCurStepIndex}", $"{Ads.MetaAdDailySetCount}");
}
