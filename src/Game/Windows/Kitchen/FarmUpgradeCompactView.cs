using System.Numerics;

namespace Tillory.Economy;

/// <summary>A machine's card in the list of the shop for kitchen upgrades.</summary>
public sealed class FarmUpgradeCompactView : GameComponent
{
    private const float NewStarTime = .8f;

    private static readonly Vector2 NewStarStrength = new(.7f);

    private UpgradesController _upgrades = null!;
    private UpgradesDeliveryController _deliveries = null!;
    private FarmUpgradesShopWindow _owner = null!;
    private FarmUpgradeSpriteSetup? _icons;
    private Motion? _resize;
    private int _shownLevel = int.MaxValue;
    private bool _isSelected;

    public float SelectAnimDuration { get; init; } = .2f;
    public Vector2 SelectedSize { get; init; } = new(890, 200);
    public Vector2 UnselectedSize { get; init; } = new(850, 176);

    public required Button Button { get; init; }
    public required Image Background { get; init; }
    public required Sprite BackgroundUnlockedSprite { get; init; }
    public required Sprite BackgroundLockedSprite { get; init; }
    public required LocaleTextDynamic UpgradeNameText { get; init; }
    public required Image UpgradeIcon { get; init; }
    public required Node SelectedBackgroundRoot { get; init; }
    public required Node RecommendedIndicatorRoot { get; init; }
    public required Node ActiveDeliveryIndicatorRoot { get; init; }
    public required Node MaxUpgradeRoot { get; init; }
    public required Node UpgradeLockedRoot { get; init; }

    /// <summary>Until when a locked machine, or its next level, waits.</summary>
    public required LocaleTextDynamic UpgradeLockedText { get; init; }

    public required Node UpgradeLevelViewsRoot { get; init; }

    /// <summary>A star for every level that a machine may have.</summary>
    public required List<Image> UpgradeLevelViews { get; init; }

    public required Sprite UpgradedSprite { get; init; }
    public required Sprite NotUpgradedSprite { get; init; }
    public required SoundClip NewStarSound { get; init; }

    public string FarmName { get; private set; } = "";
    public string UpgradeName { get; private set; } = "";

    public void Init(
        string farmName, string upgradeName, FarmUpgradesShopWindow owner,
        UpgradesController upgrades, UpgradesDeliveryController deliveries, FarmUpgradeSpriteSetup? icons)
    {
        FarmName = farmName;
        UpgradeName = upgradeName;
        _owner = owner;
        _upgrades = upgrades;
        _deliveries = deliveries;
        _icons = icons;
        UpgradeNameText.SetText($"Common.FarmMachineNames.{farmName}.{upgradeName}");
        Button.Clicked += () => _owner.TrySelect(this);
        Node.AddRect().Size = UnselectedSize;
        SelectedBackgroundRoot.Active = false;
    }

    public void Select(bool isSelected)
    {
        if (_isSelected == isSelected) return;
        SelectedBackgroundRoot.Active = _isSelected = isSelected;
        _resize?.Kill();
        _resize = Node.AddRect().SizeTo(isSelected ? SelectedSize : UnselectedSize, SelectAnimDuration);
    }

    public void Refresh(bool isRecommended)
    {
        RecommendedIndicatorRoot.Active = isRecommended;
        int level = _upgrades.GetCurUpgradeLevel(FarmName, UpgradeName), total = _upgrades.GetTotalUpgradeLevels(FarmName, UpgradeName);
        bool isLocked = _owner.IsUpgradeViewLocked(FarmName, UpgradeName), isMaxed = total == level + 1;
        UpgradeIcon.Sprite = _icons?.GetUpgradeIcon(UpgradeName, Math.Max(0, level), _upgrades);
        Background.Sprite = isLocked ? BackgroundLockedSprite : BackgroundUnlockedSprite;
        UpgradeLockedRoot.Active = UpgradeLockedText.Node.Active = isLocked;
        if (isLocked) _owner.ShowUnlockLevel(UpgradeLockedText, FarmName, UpgradeName);
        MaxUpgradeRoot.Active = isMaxed && !isLocked;
        UpgradeLevelViewsRoot.Active = !isMaxed && !isLocked;
        ActiveDeliveryIndicatorRoot.Active = !isMaxed && !isLocked && _deliveries.IsDeliveryInProgress(FarmName, UpgradeName);
        for (int i = 0; i < UpgradeLevelViews.Count; i++)
        {
            UpgradeLevelViews[i].Node.Active = i < total;
            UpgradeLevelViews[i].Sprite = i <= level ? UpgradedSprite : NotUpgradedSprite;
            if (i <= level && i > _shownLevel) ShowNewStar(UpgradeLevelViews[i].Node).Forget(this);
        }
        _shownLevel = level;
    }

    private async Task ShowNewStar(Node star)
    {
        await FarmUpgradesShopWindow.WhenDeliveryIsOver();
        if (!this.IsAlive()) return;
        SoundHelper.PlayUi(NewStarSound);
        star.PunchScale(NewStarStrength, NewStarTime, vibrato: 5);
    }
}
