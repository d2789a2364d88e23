using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// Where somebody is seen on the roads. People walk a little beside the middle, so that two who meet do not cover each other, and they wait on places of
/// their own. From there they follow their character along the same roads until they have caught up.
/// </summary>
public sealed class RoadWalk
{
    /// <summary>Whoever has to catch up walks so much faster than others.</summary>
    private const float Hurry = 1.4f;

    /// <summary>In a cell.</summary>
    private const float FarLeft = .3f, FarRight = .7f;

    private readonly Vector2 _lane = new(Chance.Looks.Between(FarLeft, FarRight), Chance.Looks.Between(FarLeft, FarRight));

    /// <summary>The cells that they still have to pass. Nobody takes a short cut over the grass.</summary>
    private readonly Queue<GridCoords> _way = new();

    private GridCoords _cell;
    private bool _waited;

    /// <summary>In cells.</summary>
    public Vector2 Place { get; private set; }

    /// <summary>They stand or walk somewhere else than their character.</summary>
    public bool IsAside { get; private set; }

    public bool IsWalking { get; private set; }

    /// <summary>Where they look, in cells. Zero when they go on looking where they did.</summary>
    public Vector2 Look { get; private set; }

    /// <summary>They are seen here at once.</summary>
    public void Begin(RuntimeMetaActiveCharacterState character, WaitingPlaces places)
    {
        _way.Clear();
        _cell = character.CurCoords;
        _waited = IsWaiting(character);
        Place = FindPlace(character, places);
        Turn(character, Place);
    }

    /// <summary>They are still before the door, and only go to their place.</summary>
    public void StepOut(RuntimeMetaActiveCharacterState character)
    {
        Place = character.CurPos + _lane;
        IsAside = false;
    }

    /// <param name="distance">How far everybody goes meanwhile.</param>
    public void Go(RuntimeMetaActiveCharacterState character, WaitingPlaces places, float distance)
    {
        if (IsAside) RememberWay(character);
        _cell = character.CurCoords;
        _waited = IsWaiting(character);
        Vector2 end = FindPlace(character, places), next = end;
        for (float left = distance * Hurry, far; ; left -= far)
        {
            next = _way.TryPeek(out GridCoords cell) ? cell.ToVector2() + _lane : end;
            far = Vector2.Distance(Place, next);
            if (far > left)
            {
                Place += (next - Place) * (left / far);
                break;
            }
            Place = next;
            if (!_way.TryDequeue(out _)) break;
        }
        // The road below them is gone.
        if (IsAside && !places.IsOnRoad(Place)) Begin(character, places);
        else Turn(character, next);
    }

    private static bool IsWaiting(RuntimeMetaActiveCharacterState character) =>
        !character.IsMoving && (character.IsWaitingForOrder || character.IsWaitingInQueue);

    private Vector2 FindPlace(RuntimeMetaActiveCharacterState character, WaitingPlaces places)
    {
        if (_waited) return places.Take(character);
        places.Leave(character);
        return character.CurPos + _lane;
    }

    private void RememberWay(RuntimeMetaActiveCharacterState character)
    {
        if (_waited && !IsWaiting(character) && WaitingPlaces.CellOf(Place) != _cell) _way.Enqueue(_cell);
        if (character.CurCoords != _cell) _way.Enqueue(character.CurCoords);
    }

    private void Turn(RuntimeMetaActiveCharacterState character, Vector2 next)
    {
        IsAside = Place != character.CurPos + _lane;
        IsWalking = character.IsMoving || Place != next;
        if (Place != next) Look = next - Place;
        else Look = character.NextCoords is { IsEmpty: false } cell ? cell.ToVector2() - character.CurPos : Vector2.Zero;
    }
}
