/*
 * Lets a building's people speak only while it is complete and connected to both grid and main
 * road, and hides their bubble when either connection changes.
 */
namespace Tillory.Common.Meta;

/// <summary>The people inside a building. One hears them while it works.</summary>
public sealed class PlaceableMetaObjectDialogController : SimpleCharacterDialogController
{
    private BaseRuntimeMetaPlacedObjectState? _state;

    /// <summary>
    /// False until Init has set the state. A building that is no IMetaProduction passes the last
    /// test; one that is must be ready.
    /// </summary>
    public override bool CanShowRandomDialog => base.CanShowRandomDialog
        && _state is { IsConnectedToGrid: true, IsConnectedToMainRoad: true, IsBuildingComplete: true } and not IMetaProduction { IsReady: false };

    public override void Init(PlaceableMetaObject thing, MetaCommonComponents town)
    {
        _state = thing.ObjectState!;
        Listen(_state.OnIsConnectedToGridChanged, _ => MetaDialogView.ForceHide());
        Listen(_state.OnIsConnectedToMainRoadChanged, _ => MetaDialogView.ForceHide());
        base.Init(thing, town);
    }
}
