namespace Tillory.Gallery;

/// <summary>Serves a dish with each tap: the faster, the more each of them counts.</summary>
public sealed class ComboShow : Component, IUpdate, IClicked
{
    private FarmComboManager? _combo;

    public required FarmComboUi Ui { get; set; }

    /// <summary>What the dishes have earned so far.</summary>
    public required Label Points { get; set; }

    public void OnClicked(Touch touch) => EventManager.Fire(new FoodApplied(this, "egg", 0, 0));

    public void Update()
    {
        if (_combo != null || Scenes.Find<TrialKitchen>()?.Level is not { FarmManager.IsLevelActive: true } level) return;
        DefsController defs = GameState.Instance.DefsController;
        _combo = new FarmComboManager(level.FarmManager, level.PauseManager, defs.ComboSteps, defs.ComboCooldown.Sec);
        Ui.Init(level.FarmManager, _combo);
        level.FarmManager.OnTotalPointsChanged.Subscribe(this, points => Points.Text = $"{points}");
        EventManager.Fire(new LevelStarted(level.CurLevelInfoProvider.LevelId));
    }

    protected override void OnDestroyed() => _combo?.Deinit();
}
