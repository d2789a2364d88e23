/*
 * Checks each saved character against the rebuilt town and adds those that pass. Load must call
 * this after objects and roads are placed and connections updated, because the checks read all of
 * them. Each check returns its fault as text: null lets the character in, a message is logged and
 * keeps it out, and an empty string keeps it out silently. Place is checked before mode, and the
 * first fault ends the search.
 */
namespace Tillory.Common.Meta;

/// <content>Brings back those who were out when the game was saved, as far as they still fit into the town.</content>
public sealed partial class RuntimeMetaGridState
{
    private void TryAddLoadedActiveCharacter(MetaCharacterState saved)
    {
        // An empty string is not null, so a mode without a case of its own ends here as a silent
        // refusal.
        string? fault = FindFaultOfPlace(saved) ?? FindFaultOfMode(saved);
        if (fault == null) AddActiveCharacter(new RuntimeMetaActiveCharacterState(saved, this, _town));
        else if (fault.Length > 0) Log.TraceError(FarmLogTag.Meta, fault);
    }

    private string? FindFaultOfPlace(MetaCharacterState saved)
    {
        string who = $"RuntimeMetaGridState.TryAddActiveCharacter: character '{saved.Id}'";
        if (ActiveCharacterStates.ContainsKey(saved.Id)) return $"{who} is there already";
        if (saved.CurMode == MetaCharacterMode.Dead) return $"{who} is dead";
        if (saved.CurMode == MetaCharacterMode.NotInitialized) return $"{who} is not initialized, skipping";
        // Empty coords pass at this point; the mode decides, and WaitingForOrder refuses them.
        if (saved.CurCoords.IsEmpty || IsConnectedRoad(saved.CurCoords)) return null;
        if (_roads.ContainsKey(saved.CurCoords)) return $"{who} is on a non-main road";
        // Reached only for a cell without any road, which is accepted in a cafe alone.
        return saved.CurMode == MetaCharacterMode.BeingInCafe ? null : $"{who} is not on a road nor in a cafe";
    }

    /// <summary>Null for none; empty for one that needs no words.</summary>
    private string? FindFaultOfMode(MetaCharacterState saved) => saved.CurMode switch
    {
        MetaCharacterMode.Transferring => FindFaultOfTransferring(saved),
        MetaCharacterMode.Returning => FindFaultOfEnd(saved, "Returning", "owner", saved.OwnerId),
        MetaCharacterMode.WaitingInQueue => FindFaultOfQueue(saved),
        MetaCharacterMode.WaitingForOrder => FindFaultOfEnd(saved, "Waiting for order", "owner", saved.OwnerId)
            ?? (saved.CurCoords.IsEmpty ? $"Waiting for order character's '{saved.Id}' coords '{saved.CurCoords}' have no underlying road" : null),
        MetaCharacterMode.BeingInCafe => FindFaultOfEnd(saved, "Cafe", "destination", saved.DestinationId),
        _ => "",
    };

    /// <summary>
    /// A destination is required. An owner may be missing, but one that is named must be in the
    /// town. Cargo matters only while delivering: a type with amount 0 is refused, with amount 1 it
    /// passes.
    /// </summary>
    private string? FindFaultOfTransferring(MetaCharacterState saved)
    {
        if (FindFaultOfEnd(saved, "Transferring", "destination", saved.DestinationId) is { } noDestination) return noDestination;
        if (saved.OwnerId.Length > 0 && FindFaultOfEnd(saved, "Transferring", "owner", saved.OwnerId) is { } noOwner) return noOwner;
        if (!saved.IsDelivering) return null;
        string who = $"Transferring delivering character's '{saved.Id}' resource";
        if (saved.TransferResourceType.Length == 0) return $"{who} is null or empty";
        return saved.TransferResourceAmount < 1 ? $"{who} '{saved.TransferResourceType}' amount '{saved.TransferResourceAmount}' is invalid" : null;
    }

    private string? FindFaultOfQueue(MetaCharacterState saved)
    {
        const string Who = "Waiting in queue";
        if (FindFaultOfEnd(saved, Who, "destination", saved.DestinationId) is { } fault) return fault;
        // The lookup cannot miss, since the check above has returned for an unregistered id.
        if (PlacedStates[saved.DestinationId] is not IMetaResourceProvider provider)
            return $"{Who} character's '{saved.Id}' destination '{saved.DestinationId}' is not IMetaResourceProvider";
        // Without a QueueLogic the comparison with null is false, so the character counts as not
        // registered, as with a negative index. Index 0 passes.
        return provider.QueueLogic?.TryGetCustomerQueueIndex(saved.Id) >= 0
            ? null : $"{Who} character's '{saved.Id}' not registered in destination '{saved.DestinationId}' queue";
    }

    /// <summary>
    /// Tests only that the id is registered, not what kind of thing it belongs to; 'who' and 'end'
    /// are just words for the message.
    /// </summary>
    private string? FindFaultOfEnd(MetaCharacterState saved, string who, string end, string id)
    {
        if (id.Length == 0) return $"{who} character '{saved.Id}' has no {end} id";
        return PlacedStates.ContainsKey(id) ? null : $"{who} character's '{saved.Id}' {end} '{id}' is not registered";
    }
}
