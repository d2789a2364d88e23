/*
 * Checks how the wrapper chooses between the game's own ad system and another provider, and who is
 * told when an ad ends. The own side is a ScriptedAdSystem whose notes show what reached it; the
 * others are a TestAds, or in the second test a provider over the same ad system. Answers given to
 * the callers of ShowAd gather in _answers, in the order they arrive.
 */
namespace Tillory.Tests.Ads;

/// <summary>The game's own ads and those of others take turns.</summary>
public sealed class TurnTests : WorldTest
{
    private readonly ScriptedAdSystem _adSystem = new();
    private readonly TestAds _others = new();
    private readonly List<bool> _answers = [];

    /// <summary>
    /// The last column is the one note expected, or null if nothing can be shown. Out of turn and
    /// with no ad from others, a film is not shown at all, while a postcard of the game's own steps
    /// in.
    /// </summary>
    [Theory]
    [InlineData(AdType.RewardAd, true, true, true, true, "film for life, others have one")]
    [InlineData(AdType.RewardAd, true, true, true, false, "film for life, others: no ads available")]
    [InlineData(AdType.RewardAd, true, false, true, true, "count film of others")]
    [InlineData(AdType.RewardAd, true, false, true, false, null)]
    [InlineData(AdType.RewardAd, true, true, false, true, "count film of others")]
    [InlineData(AdType.RewardAd, false, true, true, true, "count film of others")]
    [InlineData(AdType.RewardAd, false, true, true, false, null)]
    [InlineData(AdType.Interstitial, true, true, true, true, "postcard for life, others have one")]
    [InlineData(AdType.Interstitial, true, false, true, true, "count postcard of others")]
    [InlineData(AdType.Interstitial, true, false, true, false, "postcard for life, others: no ads available")]
    public void Whose_turn_it_is(AdType type, bool isEnabled, bool isOwnTurn, bool hasOwn, bool haveOthers, string? shown)
    {
        (_adSystem.IsOwnTurn, _adSystem.IsReady, _others.HasAds) = (isOwnTurn, hasOwn, haveOthers);
        var both = new AdSystemAdvertisementProviderWrapper(_others, _adSystem, () => isEnabled);
        Assert.Equal(shown != null, both.CanShowAd(type));
        if (shown == null) return;
        both.ShowAd(type, _answers.Add, "life", new AdvertisementWatchContext());
        Assert.Equal([shown], _adSystem.Notes);
        // A note that begins with "count" means that the others are showing the ad; the wrapper
        // reports a running ad whoever shows it.
        Assert.Equal((shown.StartsWith("count"), true), (_others.IsShowingAd, both.IsShowingAd));
    }

    /// <summary>A desktop has the ad system on both sides. Only who shows the film hears of its end.</summary>
    [Fact]
    public void A_film_is_answered_once()
    {
        // Both sides listen to the same _adSystem, so a single Close reaches two listeners; an
        // answer from both would put one entry too many into _answers.
        var others = new AdSystemAdvertisementProvider(_adSystem) { TrackInHistory = false };
        var both = new AdSystemAdvertisementProviderWrapper(others, _adSystem, static () => true);
        both.Init();
        var watched = new List<string>();
        EventManager.Subscribe<AdvertisementWatched>(this, ad => watched.Add(ad.Source));
        int seen = 0;
        EventManager.Subscribe<AdvertisementSeen>(this, _ => seen++);

        Show("first");
        Show("second");   // nobody sees two at once
        // This false belongs to "second", refused at once; "first" is still running and has no
        // answer yet.
        Assert.Equal([false], _answers);
        _adSystem.SeeFilm();
        Assert.Equal(1, seen);
        _adSystem.Close(isEarned: false);
        Assert.Equal([false, false], _answers);

        // Whoever is told may show the next one at once. A place without a name is a place too.
        both.ShowAd(AdType.RewardAd, _ => Show(""), "third", new AdvertisementWatchContext());
        _adSystem.Close();
        // Closing "third" ran its callback, which opened the film without a name, so an ad is on
        // the screen again. The next Close ends that one and adds the true.
        Assert.True(both.IsShowingAd);
        _adSystem.Close();
        Assert.Equal([false, false, true], _answers);
        // "first" is listed although it was closed unearned, and "second" is not, since it never
        // began.
        Assert.Equal(["first", "third", ""], watched);
        Assert.False(both.IsShowingAd);

        void Show(string source) => both.ShowAd(AdType.RewardAd, _answers.Add, source, new AdvertisementWatchContext());
    }
}
