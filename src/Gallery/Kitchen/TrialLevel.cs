/*
 * Supplies a trial kitchen with level data: blank level info, no visitor ids, a single blank
 * order, and one visitor whose first spawn lies int.MaxValue seconds ahead, about 68 years.
 */
namespace Tillory.Gallery;

/// <summary>A level whose first customer never comes.</summary>
internal sealed class TrialLevel : BaseCurLevelInfoProvider
{
    private const int GuestPatience = 25;

    private readonly int _upgradeLevel;

    public TrialLevel(GameState state, LevelId levelId, int upgradeLevel, SharedSpriteSetup sharedSprites)
        : base(state, levelId, new LevelInfo(), TimeDelta.Zero)
    {
        _upgradeLevel = upgradeLevel;
        SharedSpriteSetup = sharedSprites;
        LevelParameters.LevelVisitors = 1;
        LevelParameters.VisitorFirstSpawn = TimeDelta.FromSec(int.MaxValue);
        LevelParameters.VisitorWait = TimeDelta.FromSec(GuestPatience);
    }

    public override SharedSpriteSetup SharedSpriteSetup { get; }

    /// <summary>
    /// The upgrade's last level, but no higher than the chosen one: with 3 levels, a choice of 1
    /// gives 1 and a choice of 5 gives 2. An unknown upgrade gives -1. The chosen level must not be
    /// negative, or Clamp throws.
    /// </summary>
    public override int GetCurUpgradeLevel(string upgradeName) =>
        GetUpgradeInfo(upgradeName) is { } upgrade ? Math.Clamp(upgrade.Levels.Count - 1, 0, _upgradeLevel) : -1;

    public override IReadOnlyList<string> GetVisitorIds() => [];

    public override List<LevelOrder> GetConfigOrders() => [new LevelOrder(new LevelOrderInfo())];
}
