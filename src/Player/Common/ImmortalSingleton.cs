namespace Tillory.Common;

/// <summary>A manager that comes with a scene and stays when the scene goes. Another one that a later scene brings along removes itself.</summary>
public abstract class ImmortalSingleton<T> : GameComponent where T : ImmortalSingleton<T>
{
    private static T? _instance;

    /// <summary>Null until a scene has brought one.</summary>
    public static T? Instance => _instance.Alive() ?? (_instance = Scenes.Find<T>());

    protected override void OnCreated()
    {
        if (Instance is { } first && first != this)
        {
            Node.Active = false; // it goes at the end of the frame, and does nothing until then
            Node.Destroy();
            return;
        }
        _instance = (T)this;
        Node.Keep();
    }
}
