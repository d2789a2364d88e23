namespace Tillory.Engine;

/// <summary>Called once a frame, before all <see cref="IUpdate"/>: for the few that carry others' callbacks.</summary>
public interface IEarlyUpdate
{
    void EarlyUpdate();
}

/// <summary>Called once a frame while the component works.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>Figures, particles and what else moves by itself: called after updates, awaited tasks and tweens.</summary>
public interface IAnimate
{
    void Animate();
}

/// <summary>Called once a frame after everything has moved.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}

/// <summary>Draws tools and debug pages with <c>Gui</c> above everything else. Called while the component works.</summary>
public interface IDrawGui
{
    void DrawGui();
}
