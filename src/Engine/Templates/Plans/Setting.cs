namespace Tillory.Engine;

/// <summary>A field and what it gets.</summary>
internal sealed record Setting(AuthoredField Field, Value Value, AuthoredPlace Place)
{
    public void Apply(object owner, Built built)
    {
        try
        {
            Field.Set(owner, Value.Make(built));
        }
        catch (Exception error)
        {
            Place.Tell($"the field \"{Field.Name}\" of {owner.GetType().Name} cannot be set: {error.Message}");
        }
    }
}
