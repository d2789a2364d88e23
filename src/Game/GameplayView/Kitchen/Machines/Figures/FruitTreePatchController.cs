namespace Tillory.Behaviour.Gameplay;

/// <summary>What is seen beside a tree that bears again before all of its fruit is fetched. It goes with the last of that, or after a while by itself.</summary>
public abstract class FruitTreePatchController : BaseFarmComponent, ICookingListener, IUpdate
{
    private readonly CustomTimer _showTimer = new(0);
    private FarmPauseManager _pauseManager = null!;
    private LevelSet? _levelSet;
    private bool _isShown;
    private Motion? _anim;

    [FarmUpgradeType] public required string UpgradeName { get; init; }
    public CookingStage WorkCookingStage { get; init; } = CookingStage.Cooking;
    public required FoodCooking FoodCooking { get; init; }
    [NotNullOrEmptyCollection] public List<FoodPlace> FoodPlaces { get; init; } = [];

    /// <summary>A level without one shows nothing.</summary>
    public List<LevelSet> Levels { get; init; } = [];

    private int FullFoodPlaces => FoodPlaces.Count(static place => !place.IsFree);

    void ICookingListener.OnCookingStageChanged(CookingStage stage)
    {
        if (stage == WorkCookingStage && FullFoodPlaces > 0) Show();
        else Hide();
    }

    void IUpdate.Update()
    {
        if (_isShown && _showTimer.Tick(_pauseManager.CurDeltaTime)) FadeOut();
    }

    protected override void InitInternal(Level level)
    {
        int upgradeLevel = level.CurLevelInfoProvider.GetCurUpgradeLevel(UpgradeName);
        _levelSet = Levels.FindLast(set => set.UpgradeLevel == upgradeLevel);
        foreach (LevelSet set in Levels)
            if (set != _levelSet) set.Root.Active = false;
        if (_levelSet == null)
        {
            Node.Active = false;
            return;
        }
        _pauseManager = level.PauseManager;
        _showTimer.Reset(_levelSet.DisappearStartTime);
        foreach (FoodPlace place in FoodPlaces) Listen(place.OnPlaceFreed, OnPlaceFreed);
        FoodCooking.Init(level);
        FoodCooking.AddCookingListener(this);
        ((ICookingListener)this).OnCookingStageChanged(FoodCooking.CurCookingStage);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _anim?.Kill();
    }

    private void Show()
    {
        _anim?.Kill();
        _levelSet!.Root.Active = true;
        _levelSet.SpriteRenderer.Color = Color.White;
        _isShown = true;
        _showTimer.Reset();
    }

    private void Hide()
    {
        _anim?.Kill();
        _levelSet!.Root.Active = false;
        _isShown = false;
    }

    private void FadeOut()
    {
        _anim?.Kill();
        _anim = Motion.Sequence(this).Then(_levelSet!.SpriteRenderer.FadeTo(0, _levelSet.DisappearDuration)).Then(Hide);
        _isShown = false;
        _showTimer.Reset();
    }

    private void OnPlaceFreed()
    {
        if (_isShown && FullFoodPlaces == 0) FadeOut();
    }

    public sealed class LevelSet
    {
        /// <summary>Counted from 0.</summary>
        public required int UpgradeLevel { get; init; }

        /// <summary>Seconds after which it goes by itself.</summary>
        public required float DisappearStartTime { get; init; }

        public float DisappearDuration { get; init; } = .05f;
        public required Node Root { get; init; }
        public required SpriteView SpriteRenderer { get; init; }
    }
}
