using System.Runtime.CompilerServices;

namespace Tillory.Engine;

/// <summary>A scene on its way in. Awaiting it gives the scene.</summary>
public sealed class SceneLoad(string name, SceneMode mode)
{
    private readonly TaskCompletionSource<Scene> _opened = new();

    public string Name { get; } = name;
    public SceneMode Mode { get; } = mode;

    /// <summary>From 0 to 1; 1 when the scene is there.</summary>
    public float Progress => IsDone ? 1 : 0;

    public bool IsDone => _opened.Task.IsCompletedSuccessfully;

    public TaskAwaiter<Scene> GetAwaiter() => _opened.Task.GetAwaiter();

    internal void Finish(Scene scene) => _opened.SetResult(scene);

    internal void Fail(Exception exception)
    {
        _opened.SetException(exception);
        Report.Exception(exception);
    }
}
