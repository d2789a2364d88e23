namespace Tillory.Tests;

public sealed class FilmPresentTests : IDisposable
{
    private readonly MenuGame _game = new("""farm="America" level="25" """);

    private AdvertisementController Ads => _game.State.AdvertisementController;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Behind_the_last_present_of_a_set_waits_the_next_set()
    {
        Ads.ActiveProvider = new WatchedAds();
        while (Ads.MetaAdvertisementCurStepIndex < Ads.MetaAdvertisementCurSetInfo.StepInfos.Count - 1) Ads.AdvanceMetaAd();
        int set = Ads.MetaAdvertisementCurSetIndex;
        MainThread.Post(() => Scenes.Find<MainMenuStarter>()!.WindowsHelper.TryShowMainMenuAdWindow());
        _game.Until("MainMenuAdWindow");
        _game.Wait(.6f);
        Assert.Equal(Ads.MetaAdvertisementCurStepIndex, CountTaken());

        _game.Press("Watch");
        _game.PressKey(Key.Escape);
        _game.Wait(3);
        _game.Press("Claim");
        _game.Wait(4);
        Assert.NotEqual(set, Ads.MetaAdvertisementCurSetIndex);
        Assert.Equal((0, 0), (Scenes.Find<MainMenuAdWindow>()!.ProgressBar.Value, CountTaken()));
        IEnumerable<RewardInfo> presents = Ads.MetaAdvertisementCurSetInfo.StepInfos.Select(static step => step.RewardInfo);
        Assert.Equal(presents.Select(static present => $"{present.Boosters.FirstOrDefault()?.Amount ?? present.Soft}"),
            Scenes.FindAll<MainMenuAdWindowRewardView>().Select(static view => view.CounterText.Text));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Whoever_leaves_the_window_open_overnight_finds_new_films_in_the_morning()
    {
        Ads.ActiveProvider = new WatchedAds();
        while (!Ads.WatchedMaxMetaAdSetsToday) Ads.AdvanceMetaAd();
        MainThread.Post(() => Scenes.Find<MainMenuStarter>()!.WindowsHelper.TryShowMainMenuAdWindow());
        _game.Until("MainMenuAdWindow");
        MainMenuAdWindow window = Scenes.Find<MainMenuAdWindow>()!;
        Assert.True(window.DoneRoot.Active);

        PlayedGame.GoTo(new DateTimeOffset(2026, 5, 5, 9, 0, 0, TimeSpan.Zero));
        _game.Until(() => !window.DoneRoot.Active);
        _game.Wait(1);
        Assert.Equal((false, true, 0), (window.DoneRoot.Active, window.WatchAdButton.Node.Active, CountTaken()));
    }

    [Fact]
    public void Whoever_has_watched_all_films_of_the_day_for_other_things_is_told_so()
    {
        Ads.AdvanceMetaAd();
        _game.CountFilms(8);
        MainThread.Post(() => Scenes.Find<MainMenuStarter>()!.WindowsHelper.TryShowMainMenuAdWindow());
        _game.Until("MainMenuAdWindow");
        _game.Wait(1);
        MainMenuAdWindow window = Scenes.Find<MainMenuAdWindow>()!;
        Assert.Equal((true, false, 1), (window.DoneRoot.Active, window.WatchAdButton.Node.Active, CountTaken()));
        Assert.StartsWith("11:5", window.ResetTimerText.Node.Get<Label>()!.Text);   // It is noon.
        _game.Until(static () => !Scenes.FindAll<MainMenuAdvertisementButton>().Any(static button => button.Button.Node.Active));   // looks once a second
    }

    private static int CountTaken() => Scenes.FindAll<MainMenuAdWindowRewardView>().Count(static view => view.CounterFillRoot.Active);
}
