namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure at each place of a machine that works by itself: all that make something are done together with it.</summary>
public sealed class CookingPlacerSkeletonAnim : BaseFarmComponent
{
    public required CookingPlacer CookingPlacer { get; init; }

    /// <summary>One for each of the machine's places, in their order.</summary>
    [NotNullOrEmptyCollection] public List<FigureView> PlaceAnimations { get; init; } = [];

    [AnimationName(nameof(FirstAnimation))] public required string CookingAnimationName { get; init; }
    [AnimationName(nameof(FirstAnimation))] public required string ReadyAnimationName { get; init; }

    /// <summary>Each place takes <see cref="TimeGapBetweenPlaces"/> longer than the one before it.</summary>
    public bool AddGapBetweenPlaces { get; init; }

    /// <summary>In seconds.</summary>
    public float TimeGapBetweenPlaces { get; init; }

    private FigureView? FirstAnimation => PlaceAnimations.FirstOrDefault();

    public override void CheckDescription()
    {
        if (PlaceAnimations.Count != CookingPlacer.FoodPlaces.Count)
            Log.TraceError(FarmLogTag.Behaviour, this, "Must have same number of PlaceAnimations as CookingPlacer.FoodPlaces");
    }

    protected override void InitInternal(Level level)
    {
        CookingPlacer.Init(level);
        Listen(CookingPlacer.OnStartedCooking, CookAtFreePlaces);
        Listen(CookingPlacer.OnFoodTakenWhileCooking, CookAtFreePlaces);
        Listen(CookingPlacer.OnFinishedCooking, ShowReady);
        CookAtFreePlaces();
    }

    private void CookAtFreePlaces()
    {
        FoodCooking cooking = CookingPlacer.FoodCooking;
        for (int i = 0; i < PlaceAnimations.Count; i++)
        {
            FigurePlayer player = PlaceAnimations[i].Player;
            if (player.Current?.Name == CookingAnimationName || !CookingPlacer.FoodPlaces[i].IsFree) continue;
            float gap = AddGapBetweenPlaces ? TimeGapBetweenPlaces * i : 0;
            player.Play(CookingAnimationName).TimeScale = cooking.Interval / (gap + cooking.TimeLeft);
        }
    }

    private void ShowReady()
    {
        foreach (FigureView animation in PlaceAnimations) animation.Player.Play(ReadyAnimationName, loop: true);
    }
}
