/*
 * Shows a button while a progress reward waits and nobody is building; each event that may change
 * this leads to Refresh, and a tap asks for the reward window.
 */
namespace Tillory.Common.Meta;

/// <summary>Hangs over the farmhouse while the town has a gift for the player.</summary>
public sealed class TownGift : MetaObjectPart<BaseRuntimeMetaPlacedObjectState>
{
    public required Button Root { get; init; }

    protected override void Begin()
    {
        MetaController town = Town.MetaController;
        Listen(Root, Town.Windows.TryShowMetaProgressRewardWindow);
        Listen(town.OnProgressBuildingsCountChanged, _ => Refresh());
        Listen(town.OnLastRewardClaimedProgressBuildingsCountChanged, _ => Refresh());
        Listen(town.OnCurFarmLevelChanged, _ => Refresh());
        Listen(Town.BuildManager.OnCurModeChanged, _ => Refresh());
        // Listeners report only later changes, so the first state is set here.
        Refresh();
    }

    /// <summary>
    /// No reward and an empty one both hide the button.
    /// </summary>
    private void Refresh() => Root.Node.Active = Town.BuildManager.IsIdle && Town.MetaController.GetUnclaimedProgressReward() is { IsEmpty: false };
}
