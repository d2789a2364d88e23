namespace Tillory.Playtester;

public sealed partial class Campaign
{
    private const string FilmWindow = "AdWindow", CloseButton = "AdWindow/Controls/Close";
    private const float LongestFilm = 60;

    /// <summary>The player doubles what a level has paid by watching a film, whenever there is one.</summary>
    public bool LovesFilms { get; init; }

    /// <summary>When the player has watched one.</summary>
    public List<DateTimeOffset> Films { get; } = [];

    /// <summary>Watches it to the end, and closes it when it lets them.</summary>
    private bool TryWatchFilm()
    {
        AdvertisementController ads = State.AdvertisementController;
        if (!ads.CanShowRewardedAd(AdPlacementNames.DoubleLevelReward)) return false;
        bool? isWatched = null;
        MainThread.Post(() => ads.ShowRewardedVideo(AdPlacementNames.DoubleLevelReward, isEarned => isWatched = isEarned));
        for (double start = Time.UnscaledNow; isWatched == null; Step())
        {
            if (Time.UnscaledNow - start > LongestFilm) throw new TimeoutException($"A film does not end. {Scenes.FindAll(FilmWindow).Count} are open.");
            if (Scenes.FindAll(CloseButton).Count > 0) _game.Tap(CloseButton);
        }
        if (isWatched == true) Films.Add(_clock.Now);
        return isWatched == true;
    }
}
