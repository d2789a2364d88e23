namespace Tillory.Tests;

/// <summary>A fresh world for each test, stepped by hand. Any scene that is loaded is empty.</summary>
public abstract class WorldTest : IDisposable
{
    protected WorldTest()
    {
        World.Start();
        Scenes.Source = _ => new EmptyScene();
    }

    protected LogWatch Log { get; } = new();

    public virtual void Dispose()
    {
        World.Quit();
        Log.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void Step(float seconds = 0.1f, int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            World.Step(seconds);
            World.EndFrame();
        }
    }

    private sealed class EmptyScene : SceneAsset
    {
        protected override IReadOnlyList<Node> Create() => [];
    }
}
