namespace Tillory.Engine;

/// <summary>
/// Marks a text field, or a list of texts, that names something: the content builder refuses names that there are not. An empty text names nothing.
/// </summary>
/// <param name="what">What is named, for the message: "animation".</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class KnownNameAttribute(string what) : Attribute
{
    public string What { get; } = what;

    /// <summary>The names there are; null when only the running game can tell.</summary>
    /// <param name="owner">The component or record of the field, with all its fields set.</param>
    public abstract IEnumerable<string>? NamesFor(object owner);

    /// <summary>By which others know it, for the message: a field may have only a part of the name.</summary>
    public virtual string FullNameOf(string name) => name;
}
