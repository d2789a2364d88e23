namespace Tillory.Engine;

/// <summary>A field and what it gets.</summary>
internal sealed record Setting(AuthoredField Field, Value Value)
{
    public void Apply(object owner, Built built) => Field.Set(owner, Value.Make(built));
}
