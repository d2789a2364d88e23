namespace Tillory.Engine;

/// <summary>A thing made by the content builder: a picture, a sound, a template. Its address is "bundle/name".</summary>
public abstract class Asset : EngineObject
{
    public string Bundle { get; internal set; } = "";

    public string Address => Bundle.Length > 0 ? $"{Bundle}/{Name}" : Name;

    /// <summary>Frees what the asset holds outside managed memory. Called once, when its bundle unloads it or nobody needs it any more.</summary>
    protected internal virtual void Release() { }
}
