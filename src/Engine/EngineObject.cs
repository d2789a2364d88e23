using System.Diagnostics.CodeAnalysis;

namespace Tillory.Engine;

/// <summary>Everything that can be destroyed while somebody still refers to it: nodes, components and assets.</summary>
public abstract class EngineObject
{
    public string Name { get; set; } = "";

    public bool IsDestroyed { get; internal set; }

    internal bool IsDoomed { get; set; }

    public override string ToString() => Name.Length > 0 ? $"{Name} ({GetType().Name})" : GetType().Name;
}

public static class EngineObjectExtensions
{
    /// <summary>False for null and for what has been destroyed.</summary>
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? item) => item is { IsDestroyed: false };

    /// <summary>The object itself while it lives, else null: for use with <c>?.</c> and <c>??</c>.</summary>
    public static T? Alive<T>(this T? item) where T : EngineObject => item is { IsDestroyed: false } ? item : null;
}
