namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>The boosters that can be taken along into a level, and the offer of one more for watching an ad.</summary>
public sealed class WindowBoosterButtonsContainer : WindowPart
{
    private BaseWindowsHelper _windows = null!;
    private AdvertisementController _ads = null!;

    /// <summary>One for each booster that is chosen before a level.</summary>
    public List<WindowBoosterButton> WindowBoosterButtons { get; } = [];

    /// <summary>Where the buttons stand.</summary>
    public required Node ButtonsRoot { get; init; }

    public required Template BoosterButton { get; init; }
    public required Node AdBoosterButtonRoot { get; init; }
    public required Button AdBoosterButton { get; init; }

    /// <param name="hasAdBooster">The level is one of those before which an ad is offered.</param>
    public void InitPlay(LevelId levelId, bool hasAdBooster, BoosterType recommended, BaseWindowsHelper windows, GameState state)
    {
        _windows = windows;
        _ads = state.AdvertisementController;
        CreateButtons(state);
        foreach (WindowBoosterButton button in WindowBoosterButtons) button.Init(levelId, button.BoosterType == recommended, windows, state);
        AdBoosterButtonRoot.Active = hasAdBooster && !state.TutorialController.HasActiveTutorialsOnLevel(levelId)
            && _ads is { IsAdBoosterUsed: false, CanShowAdBoosterAdvertisement: true };
        Listen(AdBoosterButton, OnAdBoosterClick);
        // Windows above this one have films too, and may show the last one of the day.
        Listen(_ads.OnAdWatchedValuesChanged, () => AdBoosterButtonRoot.Active &= _ads.CanShowAdBoosterAdvertisement);
    }

    public WindowBoosterButton? GetWindowBoosterButton(BoosterType type)
    {
        WindowBoosterButton? found = WindowBoosterButtons.Find(button => button.BoosterType == type);
        if (found == null) Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Can't find WindowBoosterButton for type {0}", type.ConvertToString());
        return found;
    }

    public void Deinit() => WindowBoosterButtons.ForEach(static button => button.Deinit());

    /// <summary>Already while the window still sleeps, so that it opens at once.</summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        if (GameState.SafeInstance is { } state) CreateButtons(state);
    }

    private void CreateButtons(GameState state)
    {
        if (WindowBoosterButtons.Count == 0) WindowBoosterButtons.AddRange(state.BoostersController.GetPreGameBoosters().Select(CreateButton));
    }

    private WindowBoosterButton CreateButton(BoosterType type)
    {
        var button = BoosterButton.Create<WindowBoosterButton>(ButtonsRoot)!;
        button.Node.Name = type.ConvertToString();
        button.BoosterType = type;
        return button;
    }

    private void OnAdBoosterClick()
    {
        if (_ads.CanShowAdBoosterAdvertisement) _ads.ShowAdBoosterVideo(OnAdBoosterVideoFinish);
        else _windows.TryShowConnectionErrorWindow();
    }

    private void OnAdBoosterVideoFinish(bool isWatched)
    {
        if (!isWatched) return;
        AdBoosterButtonRoot.Active = false;
        BoosterType given = _ads.AdBoosterType;
        WindowBoosterButtons.Find(button => button.BoosterType == given)?.TakeFree();
        _windows.TryShowReceivedRewardWindow(new RewardInfo { Boosters = [new RewardBoosterInfo { BoosterType = given, Amount = 1 }] });
    }
}
