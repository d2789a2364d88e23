namespace Tillory.Common.Meta;

/// <summary>The seats of a café.</summary>
public sealed class RuntimeMetaProviderCafeLogic
{
    public const string EmptyPlaceId = "_None";

    private readonly RuntimeMetaGridState _grid;
    private readonly string[] _places;

    /// <param name="saved">Who sits where.</param>
    public RuntimeMetaProviderCafeLogic(IReadOnlyList<string> saved, int places, RuntimeMetaGridState grid)
    {
        _grid = grid;
        _places = new string[places];
        if (saved.Count > Places)
        {
            Log.TraceErrorFormat(
                FarmLogTag.Meta, "Number of saved places ('{0}') is higher than the number of places ('{1}') in the cafe", saved.Count, Places);
        }
        for (int i = 0; i < Places; i++) _places[i] = i < saved.Count && saved[i].Length > 0 ? saved[i] : EmptyPlaceId;
    }

    public EventBus<string> OnCharacterAdded { get; } = new();
    public EventBus<string> OnCharacterRemoved { get; } = new();

    public int Places => _places.Length;

    /// <summary>For each seat who sits there, or <see cref="EmptyPlaceId"/>.</summary>
    public IReadOnlyList<string> PlaceStates => _places;

    public bool HasEmptyPlaces => Array.IndexOf(_places, EmptyPlaceId) >= 0;

    /// <summary>Frees the seats of those who have not come back with the saved game.</summary>
    public void PostLoad()
    {
        for (int i = 0; i < _places.Length; i++)
            if (_places[i] != EmptyPlaceId && !_grid.ActiveCharacterStates.ContainsKey(_places[i])) Free(i);
    }

    public List<string> GetState() => [.. _places];

    public void AddCharacter(string characterId)
    {
        int place = Array.IndexOf(_places, EmptyPlaceId);
        if (place < 0)
        {
            Log.TraceErrorFormat(FarmLogTag.Meta, "Can't add character '{0}' to this cafe – no empty places", characterId);
            return;
        }
        _places[place] = characterId;
        OnCharacterAdded.Fire(characterId);
    }

    public void RemoveCharacter(string characterId)
    {
        int place = Array.IndexOf(_places, characterId);
        if (place >= 0) Free(place);
        else Log.TraceErrorFormat(FarmLogTag.Meta, "Can't remove character '{0}' from this cafe – character is not in the cafe", characterId);
    }

    /// <summary>Everybody has to go. Afterwards all seats are free.</summary>
    public void ForceEmptyCafe()
    {
        for (int i = 0; i < _places.Length; i++)
        {
            if (_places[i] == EmptyPlaceId) continue;
            if (!_grid.ActiveCharacterStates.TryGetValue(_places[i], out RuntimeMetaActiveCharacterState? guest))
                Log.TraceErrorFormat(FarmLogTag.Meta, "Can't find character state id '{0}'", _places[i]);
            else if (guest.IsBeingInCafe) guest.ForceFinishBeingInCafe();
            // Some are on their way home already, and have left the seat to whoever lifts the café.
            if (_places[i] != EmptyPlaceId) Free(i);
        }
    }

    private void Free(int place)
    {
        string characterId = _places[place];
        _places[place] = EmptyPlaceId;
        OnCharacterRemoved.Fire(characterId);
    }
}
