using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>The barn keeps the building materials. Once it is whole, a tap shows them.</summary>
public sealed class MetaBarnView : MetaObjectPart<RuntimeMetaPlacedRestorationObjectState>, ITownTapped
{
    private const float CameraFocusDuration = .5f;

    public required Node Root { get; init; }

    /// <summary>The middle of what the player then sees.</summary>
    public required Node CameraFocusPosition { get; init; }

    /// <summary>One for each material, in their usual order.</summary>
    [Count(5, 5, true)] public required List<MetaAmountView> CollectibleViews { get; init; }

    public void OnTapped()
    {
        if (!Town.BuildManager.IsIdle || Root.Active || !Town.MetaController.IsAllRestorationObjectStepUnlocksShown(State.Id)) return;
        foreach (CollectibleType material in Enum.GetValues<CollectibleType>())
        {
            if (material == CollectibleType.Unknown) continue;
            CollectibleViews[CollectibleTypeHelper.GetCollectibleVisualOrder(material)].Show(
                Town.State.SpriteSetupController.MetaCollectiblesSpriteSetup?.GetCollectibleSprite(material),
                Town.State.CollectiblesController.GetCollectibleAmount(material));
        }
        Root.Active = true;
        Vector3 focus = CameraFocusPosition.Position;
        Town.MetaCameraAnimationController.CenterCameraAsync(new Vector2(focus.X, focus.Y), CameraFocusDuration).Forget(this);
        EventManager.Fire(new MetaBarnCollectiblesShown());
    }

    protected override void Begin() => Root.Active = false;
}
