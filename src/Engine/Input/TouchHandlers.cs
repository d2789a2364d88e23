namespace Tillory.Engine;

// Components take part in what the player does by implementing these. Each notice goes to the nearest object, from the one that was hit
// upwards, that has a working component for it.

public interface IPressed
{
    void OnPressed(Touch touch);
}

/// <summary>What was pressed is let go, wherever the pointer is by then.</summary>
public interface IReleased
{
    void OnReleased(Touch touch);
}

/// <summary>Pressed and released on the same object, without a drag between. Comes after <see cref="IReleased"/>.</summary>
public interface IClicked
{
    void OnClicked(Touch touch);
}

public interface IEntered
{
    void OnEntered(Touch touch);
}

public interface ILeft
{
    void OnLeft(Touch touch);
}

/// <summary>The pointer moves while it is held down. Whoever wants to know the beginning or the end only implements this one too.</summary>
public interface IDragged
{
    void OnDragged(Touch touch);
}

public interface IDragBegun
{
    void OnDragBegun(Touch touch);
}

public interface IDragEnded
{
    void OnDragEnded(Touch touch);
}

public interface IWheelTurned
{
    void OnWheelTurned(Touch touch);
}

/// <summary>A drag that begins here moves nothing: neither this object nor a list around it.</summary>
public interface IKeepsDrags;

/// <summary>Decides for the graphics on its object and below it whether they take a tap. Asked once for each press.</summary>
public interface ITapFilter
{
    /// <param name="screen">In pixels from the window's lower left corner.</param>
    bool TakesTap(System.Numerics.Vector2 screen);
}
