namespace Tillory.Engine;

/// <summary>A thing made by the content builder: a picture, a sound, a template. Its address is "bundle/name".</summary>
public abstract class Asset : EngineObject
{
    public string Bundle { get; internal set; } = "";

    public string Address => Bundle.Length > 0 ? $"{Bundle}/{Name}" : Name;

    /// <summary>What the asset answers to somebody who asks for this type: itself, or something it holds, or nothing.</summary>
    protected internal virtual object? As(Type type) => type.IsInstanceOfType(this) ? this : null;

    /// <summary>Called when the asset has its name and can be found.</summary>
    internal virtual void Complete() { }

    /// <summary>Frees what the asset holds outside managed memory. Called once, when its bundle unloads it or nobody needs it any more.</summary>
    protected internal virtual void Release() { }

    internal void Destroy()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        Release();
    }
}
