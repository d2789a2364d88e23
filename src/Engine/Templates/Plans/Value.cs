namespace Tillory.Engine;

/// <summary>What a field of a new object gets.</summary>
internal abstract class Value
{
    public abstract object? Make(Built built);
}
