namespace Quarnel.AdCommon;

public interface IAdWindow
{
    /// <summary>All windows have gone, and this one with them.</summary>
    bool IsDestroyed { get; }

    /// <summary>What it works with for as long as it lives.</summary>
    void SetUp(AdCommonSettings commonSettings, AdWindowSettings windowSettings, LocalizationManager localization);

    /// <summary>False, after a report, when its template lacks something.</summary>
    bool Validate();

    /// <summary>Covers the game while the ad is on its way.</summary>
    void InitLoader();

    /// <summary>Shows the ad. What becomes of it the handler hears.</summary>
    /// <param name="onVideoPlayerPrepared">Gets the seconds after which the film began.</param>
    void Init(AdUnit adUnit, IAdUnitHandler adUnitHandler, Action<float>? onVideoPlayerPrepared = null);

    /// <summary>Hides the window and forgets the ad.</summary>
    void DeInit();
}
