namespace Tillory.Economy;

/// <summary>
/// Sells upgrades of the kitchen in which the player cooks next: a list of its machines, the one to buy next on top, and beside it what the chosen one
/// can do and will be able to do. What is bought is on its way for a while.
/// </summary>
[WindowContent(WindowContentType.FarmUpgrades)]
public sealed class FarmUpgradesShopWindow : BaseWindow, IUpdate
{
    private const float ScrollOffset = -500, MaxScrollTime = 1;

    private readonly List<FarmUpgradeCompactView> _cards = [];
    private BaseWindowsHelper _windows = null!;
    private UpgradesController _upgrades = null!;
    private UpgradesDeliveryController? _deliveries;
    private LevelId _levelId = new();
    private FarmUpgradeCompactView? _selected;
    private Motion? _scroll;

    public required LocaleTextDynamic FarmNameText { get; init; }
    public required FarmUpgradeDetailedView DetailedView { get; init; }
    public required ScrollView CompactViewsScrollRect { get; init; }

    /// <summary>Makes the card of each machine.</summary>
    public required Template CompactView { get; init; }

    private string FarmName => _levelId.FarmName;

    public void Init(BaseWindowsHelper windows, GameState state)
    {
        _windows = windows;
        _upgrades = state.UpgradesController;
        _deliveries = state.UpgradesDeliveryController;
        _levelId = state.ProgressController.NextRegularLevelId;
        FarmNameText.SetText("Common.FarmNames." + FarmName);
        DetailedView.Init(this, windows, state);
        string? recommended = FindRecommended();
        foreach (string name in _upgrades.GetUpgradableUpgradeNames(FarmName).Order(Comparer<string>.Create((a, b) => Compare(a, b, recommended))))
        {
            var card = CompactView.Create(CompactViewsScrollRect.Content!).Get<FarmUpgradeCompactView>()!;
            card.Init(FarmName, name, this, _upgrades, _deliveries, state.SpriteSetupController.GetFarmSpriteSetup(FarmName));
            _cards.Add(card);
        }
        RefreshCards();
        Listen(_deliveries.OnDeliveryStarted, _ => RefreshCards());
        Listen(_deliveries.OnFinishedDeliveries, _ => RefreshCards());
        if (_cards.Count > 0) TrySelect(_cards[0]);
        Controller.Show();
        CompactViewsScrollRect.VerticalPosition = 1;
        CompactViewsScrollRect.StopMovement();
    }

    public override void Deinit()
    {
        _scroll?.Kill();
        DetailedView.Deinit();
        foreach (FarmUpgradeCompactView card in _cards) card.Node.Destroy();
        _cards.Clear();
        _selected = null;
    }

    /// <summary>A delivery that has arrived is handed over at once, but not in the middle of the lesson about it.</summary>
    public void Update()
    {
        if (_cards.Count == 0 || _deliveries is not { CanFinishAnyDelivery: true } || _windows.HasActiveWindow<UpgradesDeliveryWindow>()) return;
        if (RunningLesson.Is(ManuallyStartedTutorialNames.FarmUpgradesShop, firstSteps: 4)) return;
        _windows.TryShowFinishedDeliveriesUpgradesDeliveryWindowAsync().Forget(this);
    }

    public void TrySelect(FarmUpgradeCompactView card)
    {
        if (card == _selected) return;
        _selected?.Select(false);
        _selected = card;
        card.Select(true);
        DetailedView.OnSelectedUpgradeChanged(card.FarmName, card.UpgradeName);
    }

    /// <summary>The machine is not there yet, or its next level is not for sale yet.</summary>
    public bool IsUpgradeViewLocked(string farmName, string upgradeName)
    {
        int level = _upgrades.GetCurUpgradeLevel(farmName, upgradeName);
        return level < 0 || level != _upgrades.GetMaxUpgradeLevel(farmName, upgradeName)
            && !_upgrades.IsUpgradeLevelUnlocked(upgradeName, level + 1, _levelId) && !_deliveries!.IsDeliveryInProgress(farmName, upgradeName);
    }

    /// <summary>Says after which level a machine comes, or the next star of one that is there.</summary>
    public void ShowUnlockLevel(LocaleTextDynamic text, string farmName, string upgradeName)
    {
        int level = _upgrades.GetCurUpgradeLevel(farmName, upgradeName);
        text.SetTextFormat(level < 0 ? "Common.FarmUpgradesShop.LockedLevel" : "Common.FarmUpgradesShop.NextStar",
            _upgrades.GetUnlockLevelNumber(farmName, upgradeName, level + 1));
    }

    /// <summary>Done when the player has signed for a delivery that has just come, and sees the shop again.</summary>
    public static async Task WhenDeliveryIsOver(CancellationToken cancel = default)
    {
        await Frames.Next(cancel);   // who hears of a delivery hears it before its window opens
        await Frames.Until(static () => Scenes.Find<UpgradesDeliveryWindow>() == null, cancel);
    }

    /// <summary>Brings a card into sight.</summary>
    public void TryScroll(FarmUpgradeCompactView target)
    {
        _scroll?.Kill();
        CompactViewsScrollRect.VerticalPosition = 1;
        CompactViewsScrollRect.StopMovement();
        UiRect content = CompactViewsScrollRect.Content!.AddRect();
        float room = content.Height - CompactViewsScrollRect.Node.AddRect().Height;
        if (room <= 0) return;
        float end = Math.Clamp(-target.Node.LocalPosition.Y + ScrollOffset, 0, room);
        _scroll = content.MoveTo(content.AnchoredPosition with { Y = end }, MaxScrollTime * end / room);
    }

    private string? FindRecommended() => _upgrades.GetRecommendedUpgrades(_levelId).FirstOrDefault(name => !_deliveries!.IsDeliveryInProgress(FarmName, name));

    private void RefreshCards()
    {
        string? recommended = FindRecommended();
        foreach (FarmUpgradeCompactView card in _cards) card.Refresh(card.UpgradeName == recommended);
    }

    /// <summary>The recommended machine, what is on its way, what can be bought, what is complete, and what is still locked.</summary>
    private int Compare(string a, string b, string? recommended)
    {
        (int Rank, int Level) rankA = RankOf(a, recommended), rankB = RankOf(b, recommended);
        int result = rankA.CompareTo(rankB);
        return result != 0 ? result : string.Compare(a, b, StringComparison.InvariantCulture);
    }

    private (int Rank, int Level) RankOf(string name, string? recommended)
    {
        int level = _upgrades.GetCurUpgradeLevel(FarmName, name);
        if (name == recommended) return (0, 0);
        if (_deliveries!.IsDeliveryInProgress(FarmName, name)) return (1, 0);
        if (_upgrades.GetTotalUpgradeLevels(FarmName, name) == level + 1) return (3, 0);
        return _upgrades.IsUpgradeLevelUnlocked(name, level + 1, _levelId) ? (2, -level) : (4, 0);
    }
}
