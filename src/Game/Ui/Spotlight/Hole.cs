using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>A round light in the dark. Its middle follows whatever it shows.</summary>
public sealed class Hole
{
    private Func<Vector2>? _centerGetter;

    /// <summary>In world units, as is <see cref="Radius"/>.</summary>
    public Vector2 Center => _centerGetter?.Invoke() ?? default;

    public float Radius { get; private set; }

    /// <summary>Taps on it don't reach the game.</summary>
    public bool ConsumeTaps { get; private set; }

    public bool IsActive { get; private set; }

    /// <summary>What whoever opened it wants to know when it is tapped.</summary>
    public object? AddInfo { get; private set; }

    public void Show(Func<Vector2> centerGetter, float radius, bool consumeTaps, object? addInfo)
    {
        _centerGetter = centerGetter;
        Radius = radius;
        ConsumeTaps = consumeTaps;
        AddInfo = addInfo;
        IsActive = true;
    }

    public void Hide()
    {
        IsActive = false;
        _centerGetter = null;
        AddInfo = null;
    }
}
