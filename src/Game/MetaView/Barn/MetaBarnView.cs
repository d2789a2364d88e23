/*
 * Opens the panel of building materials when the barn is tapped, and glides the camera to it. The
 * panel starts hidden; OnTapped fills it with current amounts, shows it and reports that with an
 * event. The views are created on the first showing and reused afterwards.
 */
using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>The barn keeps the building materials. Once it is whole, a tap shows them.</summary>
public sealed class MetaBarnView : MetaObjectPart<RuntimeMetaPlacedRestorationObjectState>, ITownTapped
{
    /// <summary>In their usual order.</summary>
    private readonly List<MetaBarnCollectibleView> _collectibleViews = [];

    public bool ShowCollectiblesOnTap { get; init; } = true;

    public required Node Root { get; init; }

    /// <summary>Lays out what is made of <see cref="CollectibleViewTemplate"/>, one for each material.</summary>
    public required Node CollectibleViewsParent { get; init; }

    public required Template CollectibleViewTemplate { get; init; }

    /// <summary>The middle of what the player then sees.</summary>
    public required Node CameraFocusPositionTransform { get; init; }

    /// <summary>Seconds.</summary>
    public float CameraFocusDuration { get; init; } = .5f;

    public void OnTapped()
    {
        // A tap does nothing while the player is building, while the panel is already open, or
        // before all restoration steps of the barn have been shown.
        if (!ShowCollectiblesOnTap || !Town.BuildManager.IsIdle || Root.Active || !Town.MetaController.IsAllRestorationObjectStepUnlocksShown(State.Id)) return;
        ShowMaterials();
        Root.Active = true;
        Vector3 focus = CameraFocusPositionTransform.Position;
        Town.MetaCameraAnimationController.GlideTo(new Vector2(focus.X, focus.Y), CameraFocusDuration).Forget(this);
        EventManager.Fire(new MetaBarnCollectiblesShown());
    }

    protected override void Begin() => Root.Active = false;

    private void ShowMaterials()
    {
        IEnumerable<CollectibleType> materials = Enum.GetValues<CollectibleType>().Where(static type => type != CollectibleType.Unknown)
            .OrderBy(CollectibleTypeHelper.GetCollectibleVisualOrder);
        foreach ((int i, CollectibleType material) in materials.Index())
        {
            // The materials come from the enum, so their number and order stay the same. View i
            // keeps its material, and no view is ever left over to hide.
            if (i == _collectibleViews.Count) _collectibleViews.Add(CollectibleViewTemplate.Create<MetaBarnCollectibleView>(CollectibleViewsParent)!);
            _collectibleViews[i].Init(material, Town.State.CollectiblesController.GetCollectibleAmount(material), Town.State.SpriteSetupController);
        }
    }
}
