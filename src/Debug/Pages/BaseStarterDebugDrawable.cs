namespace Tillory.Starter;

/// <summary>The tools of one scene.</summary>
public abstract class BaseStarterDebugDrawable<T>(T starter) : IDebugDrawable where T : CommonStarter
{
    protected T Starter => starter;

    public abstract void Draw();
}
