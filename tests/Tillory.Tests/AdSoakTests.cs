using Tillory.Service.Loading;

namespace Tillory.Tests;

/// <summary>One ad after the other in the menu, at all places that have any, and something goes wrong with most of them.</summary>
public sealed class AdSoakTests : IDisposable
{
    private const float FrameTime = .1f;
    private const BoosterType Gift = BoosterType.Zen;

    private static readonly string[] Places =
    [
        AdPlacementNames.LivesRefill, AdPlacementNames.DoubleLevelReward, AdPlacementNames.DoubleReward, AdPlacementNames.FarmUpgrade,
        AdPlacementNames.UpgradeDeliveryTimeSkip, AdPlacementNames.MetaBuildingTimeSkip, AdPlacementNames.Meta, AdPlacementNames.InGameBooster,
        AdPlacementNames.AfterLevelInterstitial,
    ];

    private readonly Chance _chance = new(20);
    private readonly TestClock _clock = new(new DateTime(2026, 5, 4, 12, 0, 0));
    private readonly MenuGame _game = new("""farm="America" level="30" """, """<balance soft="500"/>""");
    private int _shown, _answers, _coins = 500, _boosters;

    private AdvertisementController Ads => _game.State.AdvertisementController;

    private BoostersController Boosters => _game.State.BoostersController;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_ad_is_answered_once_whatever_happens_to_it()
    {
        Time.Calendar = _clock;
        _boosters = Boosters.GetBoosterAmount(Gift);
        int counted = 0;
        Ads.OnAdWatched.Subscribe(this, _ => counted++);
        string broken = Path.Combine(_game.Data, "broken.avi");
        File.WriteAllText(broken, "no film");
        Action[] troubles =
        [
            static () => { },
            () => _game.PressKey(Key.Escape),
            static () => App.SetFocus(false),
            () => Show(Places[0]),
            () => Scenes.Find<VideoPlayer>()?.Url = broken,
            static () => FarmContext.Instance.LoadingService.LoadMainMenu(),
            () => _clock.Now = _clock.Now.Date.AddDays(1),
        ];
        for (int i = 0; i < 40 * Soak.Times; i++)
        {
            // So there is a film each time: eight a day, and forty a week.
            _clock.Now += TimeSpan.FromHours(5);
            Step();
            string place = Places[i % Places.Length];
            Do(() => Show(place));
            Watch(troubles[_chance.Next(troubles.Length)], at: _chance.Next(0, 120));
            Assert.Equal((i, place, _shown, _coins, _boosters), (i, place, _answers, _game.State.BalanceController.Soft, Boosters.GetBoosterAmount(Gift)));
            Assert.Equal((i, false, true, true), (i, Scenes.FindAll("AdWindow").Count > 0, AudioSettings.IsAppVisible, EventSystem.Enabled));
        }
        Assert.InRange(_shown, 35 * Soak.Times, 60 * Soak.Times);
        Assert.Equal(_shown, counted);
    }

    /// <summary>All is there but the window in which ads are shown.</summary>
    [Fact]
    public void Without_its_window_an_ad_is_answered_at_once()
    {
        string content = Path.Combine(_game.Data, "content");
        Directory.CreateDirectory(content);
        foreach (string file in Directory.GetFiles(PlayedGame.ContentFolder())) File.CreateSymbolicLink(Path.Combine(content, Path.GetFileName(file)), file);
        string resources = Path.Combine(content, "resources.bundle");
        using (BundleFile whole = BundleFile.Open(resources))
        {
            File.Delete(resources);
            BundleFile.Write(resources, whole.Name, whole.Dependencies,
                [.. whole.Entries.Where(static entry => !entry.Name.EndsWith("/AdWindow")).Select(entry => (entry.Kind, entry.Name, whole.Read(entry)))]);
        }
        _game.Start(content);
        _game.Until("PlayButton");
        foreach (string place in Places)
        {
            Do(() => Show(place));
            Step();
            Assert.Equal((place, _shown, false, true, true), (place, _answers, Ads.IsShowingAd, AudioSettings.IsAppVisible, EventSystem.Enabled));
        }
        Assert.Equal((Places.Length, 500), (_shown, _game.State.BalanceController.Soft));
    }

    /// <summary>A second one while the first is shown is refused, which is an answer too.</summary>
    private void Show(string place)
    {
        bool isPostcard = place == AdPlacementNames.AfterLevelInterstitial, isBusy = Ads.IsShowingAd;
        if (isPostcard ? !Ads.CanShowInterstitial : !Ads.CanShowRewardedAd(place)) return;
        int answers = 0;
        if (!isBusy) _shown++;
        if (isPostcard) AfterLevelAdService.TryShowAfterLevelVideo(null, Answer, Ads);
        else Ads.ShowRewardedVideo(place, Answer);

        void Answer(bool isEarned)
        {
            Assert.Equal(1, ++answers);
            if (isBusy) Assert.False(isEarned);
            else _answers++;
            if (!isEarned || isPostcard) return;
            if (_answers % 3 == 0)
            {
                _boosters++;
                Boosters.AddBooster(Gift, 1, "test");
                return;
            }
            _coins += 10;
            _game.State.BalanceController.AddSoft(10, "test");
        }
    }

    private void Watch(Action trouble, int at)
    {
        // On arrival the town may show what is new, and takes no taps meanwhile.
        for (int frame = 0; frame <= at || Ads.IsShowingAd || FarmContext.Instance.LoadingService.IsActive || !EventSystem.Enabled; frame++)
        {
            Assert.InRange(frame, 0, 3000);
            if (frame == at) Do(trouble);
            if (frame == at + 20) App.SetFocus(true);
            if (Scenes.FindAll("AdWindow/Controls/Close") is [var close, ..] && frame > at) Do(() => EventSystem.Click(close));
            Step();
        }
        App.SetFocus(true);
        Step();
    }

    /// <summary>As a part of a frame, where whatever is awaited goes on.</summary>
    private void Do(Action action)
    {
        MainThread.Post(action);
        Step();
    }

    private void Step() => _game.Game.Step(1, FrameTime);
}
