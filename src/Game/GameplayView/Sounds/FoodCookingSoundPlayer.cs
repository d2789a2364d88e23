namespace Tillory.Behaviour.Gameplay;

/// <summary>What a machine is heard of. Of several sounds chance picks one each time.</summary>
public sealed class FoodCookingSoundPlayer : BaseFoodCookingView
{
    /// <summary>Ends with the work, if that is shorter.</summary>
    public List<SoundClip> StartCookingSounds { get; init; } = [];

    public List<SoundClip> ReadySounds { get; init; } = [];
    public List<SoundClip> PerishedSounds { get; init; } = [];

    protected override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        if (isInit) return;
        SoundHelper.StopInPool(this);
        if (stage == CookingStage.Cooking && Choose(StartCookingSounds) is { } start) SoundHelper.PlayInPool(start, this, loop: false);
        else if (stage is CookingStage.Ready or CookingStage.Overcooking && Choose(ReadySounds) is { } ready) SoundHelper.PlaySound(ready);
        else if (stage == CookingStage.Perished && Choose(PerishedSounds) is { } perished) SoundHelper.PlaySound(perished);
    }

    private static SoundClip? Choose(List<SoundClip> sounds) => sounds.Count > 0 ? sounds[Chance.Looks.Next(sounds.Count)] : null;
}
