namespace Tillory.Behaviour.Gameplay;

/// <summary>What a customer says. Each sound may be missing.</summary>
public sealed class VisitorSounds : GameComponent
{
    public required Visitor Visitor { get; init; }
    public SoundClip? StartWaitingSound { get; init; }
    public SoundClip? AngrySound { get; init; }
    public SoundClip? FinalAngrySound { get; init; }
    public SoundClip? HappySound { get; init; }

    protected override void OnStarted()
    {
        Listen(Visitor.OnStartedWaiting, OnStartedWaiting);
        Listen(Visitor.OnStateChanged, OnStateChanged);
    }

    private static void Play(SoundClip? clip)
    {
        if (clip != null) SoundHelper.PlaySound(clip);
    }

    private void OnStartedWaiting() => Play(StartWaitingSound);

    private void OnStateChanged(Visitor.State state) => Play(state switch
    {
        Visitor.State.Angry => AngrySound,
        Visitor.State.FinalAngry => FinalAngrySound,
        Visitor.State.Happy => HappySound,
        _ => null,
    });
}
