namespace Tillory.Behaviour.Gameplay;

/// <summary>What a machine is heard of that works by itself: each of its places sounds different when it is full.</summary>
public sealed class FoodCookingPlacerSoundPlayer : BaseFoodCookingView
{
    private int _cookingFoodPlaceIndex;

    /// <summary>The next one above, unless another is named.</summary>
    [NotNull(checkTemplate: false)] public CookingPlacer CookingPlacer { get => field ??= Node.GetAbove<CookingPlacer>()!; init; }

    /// <summary>The last one that was free when the work began is heard.</summary>
    [NotNullOrEmptyCollection] public List<CokingPlacerSoundHolder> CookingPlacesSounds { get; init; } = [];

    public SoundClip? StartCookingSound { get; init; }
    public SoundClip? PerishedSound { get; init; }

    protected override void InitSpecific(Level level)
    {
        Listen(CookingPlacer.OnFoodTakenWhileCooking, FindFreePlace);
        Listen(CookingPlacer.OnStartedCooking, FindFreePlace);
        FindFreePlace();
    }

    protected override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        SoundClip? sound = stage switch
        {
            CookingStage.Cooking => StartCookingSound,
            CookingStage.Ready or CookingStage.Overcooking => CookingPlacesSounds[_cookingFoodPlaceIndex].ReadySound,
            CookingStage.Perished => PerishedSound,
            _ => null,
        };
        if (!isInit && sound != null) SoundHelper.PlaySound(sound);
    }

    private void FindFreePlace()
    {
        int free = CookingPlacesSounds.FindLastIndex(static place => place.FoodPlace.IsOpen);
        if (free >= 0) _cookingFoodPlaceIndex = free;
    }

    public sealed class CokingPlacerSoundHolder
    {
        public required FoodPlace FoodPlace { get; init; }
        public SoundClip? ReadySound { get; init; }
    }
}
