using System.Numerics;

namespace Tillory.MainMenu;

/// <summary>Whoever comes from a won level sees the next one's number leap up in a shower of stars, once nothing lies over it.</summary>
public sealed class NewLevelAnim : GameComponent
{
    private const float LeapTime = .6f, LeapStrength = .3f;

    public required Node Number { get; init; }
    public required ParticleSystem Stars { get; init; }
    public required SoundClip Sound { get; init; }

    protected override void OnStarted()
    {
        if (FarmContext.Instance.LoadingService.Payload is AfterLevelLoadingPayload { LevelResult: true }) Play().Forget(this);
    }

    private async Task Play()
    {
        await Frames.Until(() => !this.IsAlive() || FarmContext.Instance is { LoadingService.IsActive: false, WindowManager.HasWindows: false });
        if (!this.IsAlive()) return;
        SoundHelper.PlayUi(Sound);
        Stars.Play();
        Number.PunchScale(new Vector2(LeapStrength), LeapTime, vibrato: 5);
    }
}
