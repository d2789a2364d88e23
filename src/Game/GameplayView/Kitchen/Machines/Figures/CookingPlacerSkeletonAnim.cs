namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure at each place of a machine that works by itself. However late it begins, it is done together with the machine.</summary>
public sealed class CookingPlacerSkeletonAnim : BaseFarmComponent
{
    public required CookingPlacer CookingPlacer { get; init; }

    /// <summary>One for each of the machine's places, in their order.</summary>
    [NotNullOrEmptyCollection] public List<FigureView> PlaceAnimations { get; init; } = [];

    public required string CookingAnimationName { get; init; }
    public required string ReadyAnimationName { get; init; }

    /// <summary>Each place takes <see cref="TimeGapBetweenPlaces"/> longer than the one before it.</summary>
    public bool AddGapBetweenPlaces { get; init; }

    /// <summary>In seconds.</summary>
    public float TimeGapBetweenPlaces { get; init; }

    public override void CheckDescription()
    {
        if (PlaceAnimations.Count != CookingPlacer.FoodPlaces.Count)
            Log.TraceError(FarmLogTag.Behaviour, this, "Must have same number of PlaceAnimations as CookingPlacer.FoodPlaces");
        string[] names = [CookingAnimationName, ReadyAnimationName];
        foreach (string name in names.Where(name => PlaceAnimations.Exists(view => view.Figure?.FindAnimation(name) == null)))
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "not all PlaceAnimations have an animation \"{0}\"", name);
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
        for (int i = 0; i < PlaceAnimations.Count; i++)
        {
            FigurePlayer player = PlaceAnimations[i].Player;
            if (player.Current?.Name == CookingAnimationName || !CookingPlacer.FoodPlaces[i].IsFree) continue;
            float gap = AddGapBetweenPlaces ? TimeGapBetweenPlaces * i : 0;
            FigureEntry entry = player.Play(CookingAnimationName);
            entry.TimeScale = entry.Duration / (gap + CookingPlacer.FoodCooking.TimeLeft);
        }
    }

    private void ShowReady()
    {
        foreach (FigureView animation in PlaceAnimations) animation.Player.Play(ReadyAnimationName, loop: true);
    }
}
