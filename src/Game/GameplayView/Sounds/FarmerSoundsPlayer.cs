namespace Tillory.Behaviour.Gameplay;

/// <summary>What the farmer's hands and feet are heard of.</summary>
public sealed class FarmerSoundsPlayer : BaseFarmComponent, IUpdate
{
    /// <summary>In seconds; his figure runs in the same time.</summary>
    private const float StepTime = .3f;

    private Level _level = null!;
    private float _untilStep;

    public required SoundClip PickupSound { get; init; }

    /// <summary>He could do nothing at a station.</summary>
    public required SoundClip FailSound { get; init; }

    /// <summary>He puts something down.</summary>
    public required SoundClip FarmerPOIClick { get; init; }

    /// <summary>Chance picks one for each step.</summary>
    [NotNullOrEmptyCollection] public List<SoundClip> StepSounds { get; init; } = [];

    void IUpdate.Update()
    {
        if (!IsInit || !_level.FarmManager.IsLevelActive) return;
        _untilStep = _level.Farmer.MovingController.IsMoving ? _untilStep - _level.PauseManager.CurDeltaTime : StepTime / 2;
        if (_untilStep > 0) return;
        _untilStep += StepTime;
        SoundHelper.PlaySound(StepSounds[Chance.Looks.Next(StepSounds.Count)]);
    }

    protected override void InitInternal(Level level)
    {
        _level = level;
        Listen(level.Farmer.OnFoodTaken, _ =>
        {
            // What a lesson gives him is in his hands before the kitchen opens.
            if (level.FarmManager.IsLevelActive) SoundHelper.PlaySound(PickupSound);
        });
        Listen(level.Farmer.OnFail, () => SoundHelper.PlaySound(FailSound));
        Listen(level.Farmer.FarmerPoiClickSound, () => SoundHelper.PlaySound(FarmerPOIClick));
    }
}
