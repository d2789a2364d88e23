/*
 * Moves guests between the town and the seats of a café by changing their parent node, as the
 * café's events tell of arrivals and departures. The subscriptions last from OnCreated until
 * OnDestroyed.
 */
using System.Numerics;

namespace Tillory.Gallery;

/// <summary>Puts the guests of a café on its seats.</summary>
public sealed class SeatShow : Component
{
    private readonly Subscriptions _subscriptions = new();

    public required RuntimeMetaProviderCafeLogic Cafe { get; init; }
    public required TrialTown Town { get; init; }

    protected override void OnCreated()
    {
        _subscriptions.Add(Cafe.OnCharacterAdded, SitDown);
        _subscriptions.Add(Cafe.OnCharacterRemoved, GetUp);
    }

    protected override void OnDestroyed() => _subscriptions.End();

    private void SitDown(string id)
    {
        // Places count from 0 and seat nodes from 1, so place 0 is Seat_1. Without a guest or a
        // seat nothing moves.
        int place = Cafe.PlaceStates.ToList().IndexOf(id);
        if (Town.FindPerson(id)?.Node is not { } guest || Node.Find($"Seats/Seat_{place + 1}") is not { } seat) return;
        guest.SetParent(seat, keepWorldPlace: false);
        guest.LocalPosition = Vector3.Zero;
    }

    private void GetUp(string id) => Town.FindPerson(id)?.Node.SetParent(Town.Node, keepWorldPlace: false);
}
