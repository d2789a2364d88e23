using System.Numerics;

namespace Tillory.Ui;

/// <summary>
/// Lets the player see rewards fly to the bar. Whoever calls it hands the reward out himself; the bar counts on its own. Places are those of the world.
/// </summary>
public sealed class CollectManager : GameComponent
{
    private const int MaxItemsPerSpawn = 5;
    private const float ItemInterval = .1f;

    private readonly List<CollectItem> _items = []; // as many as can fly at once
    private readonly List<Promise> _flights = [];
    private Node _softTarget = null!, _livesTarget = null!;
    private SharedSpriteSetup _sprites = null!;
    private bool _isSequence;

    /// <summary>Keeps taps away while something flies.</summary>
    public required Node Block { get; init; }

    public int InactiveItems => _items.Count(static item => !item.IsActive);

    public void Init(Node softTarget, Node livesTarget, SharedSpriteSetup sprites)
    {
        _softTarget = softTarget;
        _livesTarget = livesTarget;
        _sprites = sprites;
        Node.GetAllBelow(_items, inactiveToo: true);
    }

    /// <param name="playSpreadAnimation">The coins first jump apart.</param>
    public void SpawnSoftAuto(int amount, Vector2 startPosition, bool playSpreadAnimation) =>
        Spawn(_sprites.GetSharedSprite(SharedSpriteType.IconSoft), _softTarget, amount, startPosition, CollectAnimType.Soft, playSpreadAnimation);

    public void SpawnLives(int lives, Vector2 startPosition) =>
        Spawn(_sprites.GetSharedSprite(SharedSpriteType.IconLives), _livesTarget, lives, startPosition, CollectAnimType.Lives);

    public void SpawnUnlimitedLives(Vector2 startPosition) =>
        Spawn(_sprites.GetSharedSprite(SharedSpriteType.UnlimitedLives), _livesTarget, 1, startPosition, CollectAnimType.Lives);

    /// <summary>Something that the bar does not count rises to the height of the target.</summary>
    public void SpawnOther(Sprite? sprite, Node target, Vector2 startPosition) => Spawn(sprite, target, 1, startPosition, CollectAnimType.Other);

    /// <summary>What is spawned from now on counts as one: taps are kept away until the last of it has arrived.</summary>
    public void StartSequence()
    {
        if (_isSequence) return;
        _flights.Clear();
        _isSequence = true;
    }

    public void EndSequence()
    {
        if (!_isSequence) return;
        _isSequence = false;
        UnblockAfterFlights();
    }

    private void Spawn(Sprite? sprite, Node target, int count, Vector2 start, CollectAnimType type, bool isSpread = false)
    {
        if (count <= 0) return;
        if (!_isSequence) _flights.Clear();
        float delay = 0;
        foreach (CollectItem item in _items.Where(static item => !item.IsActive).Take(Math.Min(count, MaxItemsPerSpawn)))
        {
            _flights.Add(item.Spawn(sprite, start, target, type, delay, isSpread));
            delay += ItemInterval;
        }
        Block.Active = true;
        if (!_isSequence) UnblockAfterFlights();
    }

    private void UnblockAfterFlights() => Promise.All(_flights).Then(() => { Block.Active = false; });
}
