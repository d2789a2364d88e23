/*
 * Keeps this device's sound and music switches and hands out the shared clips. A setter saves
 * locally and then fires an event with the new value; the static overrides fire the same event but
 * leave the saved choice alone. Clips depend on order: TryRefreshConfig brings the list of sounds,
 * OnSceneLoad downloads the bundles that it names, and only then can GetSound return a clip.
 */
namespace Tillory.Core.Controller;

/// <summary>What the player wants to hear, and the sounds that the whole game shares.</summary>
public sealed class SoundController(ISavedGame owner, IConfigsLoader configs) : DeviceRecordController<SoundControllerState>(owner)
{
    private IBundleWrapper? _commonSounds;

    public override string Name => "sound";

    public SoundConfig CommonSoundsConfig { get; private set; } = new();

    public bool IsCommonSoundsReady => _commonSounds != null;

    public bool IsMusicEnabled
    {
        get => Saved.MusicEnabled;
        set
        {
            // Setting the stored value again neither saves nor fires, so it does not end an
            // override.
            if (value == Saved.MusicEnabled) return;
            Saved.MusicEnabled = value;
            Owner.SaveLocalOnly();
            OverrideMusicSettings(value);
        }
    }

    public bool IsSoundEnabled
    {
        get => Saved.SoundEnabled;
        set
        {
            if (value == Saved.SoundEnabled) return;
            Saved.SoundEnabled = value;
            Owner.SaveLocalOnly();
            OverrideSoundSettings(value);
        }
    }

    /// <summary>
    /// Without a loaded config an empty one takes its place, so CommonSoundsConfig is never null.
    /// </summary>
    public override void TryRefreshConfig() => CommonSoundsConfig = configs.GetLatest<SoundConfig>() ?? new SoundConfig();

    /// <summary>For a while, whatever the player's choice is.</summary>
    public static void OverrideMusicSettings(bool isOn) => EventManager.Fire(new SettingsMusicChanged(isOn));

    /// <inheritdoc cref="OverrideMusicSettings"/>
    public static void OverrideSoundSettings(bool isOn) => EventManager.Fire(new SettingsSoundChanged(isOn));

    /// <summary>
    /// Sounds may share a bundle, so Distinct requests each name once. Once a bundle is held, later
    /// scenes resolve without a download.
    /// </summary>
    public override Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader) => IsCommonSoundsReady
        ? Promise.Resolved()
        : Promise.All(CommonSoundsConfig.Sounds.Select(static sound => sound.BundleName).Distinct()
            .Select(name => bundlesLoader.DownloadBundle(name).Then(bundle => { _commonSounds = bundle; })));

    /// <summary>Null, after saying why, when there is no such sound.</summary>
    public SoundClip? GetSound(string soundId)
    {
        if (_commonSounds == null)
        {
            Log.TraceErrorFormat(FarmLogTag.Audio, "SoundController.GetSound: can't get sound '{0}' – common sounds not ready", soundId);
            return null;
        }
        if (CommonSoundsConfig.Sounds.Find(sound => sound.Id == soundId) is not { } info)
        {
            Log.TraceErrorFormat(FarmLogTag.Audio, "SoundController.GetSound: can't find SoundInfo for id '{0}'", soundId);
            return null;
        }
        // The config turns the id into the asset name that the bundle knows. A missing asset is
        // logged and still returned as null.
        var clip = _commonSounds.LoadAsset<SoundClip>(info.AssetName);
        if (clip == null) Log.TraceErrorFormat(FarmLogTag.Audio, "SoundController.GetSound: clip '{0}' is null", soundId);
        return clip;
    }
}
