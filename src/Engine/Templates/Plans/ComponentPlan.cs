namespace Tillory.Engine;

internal sealed class ComponentPlan(Type type)
{
    public Type Type { get; } = type;
    public AuthoredType Class { get; } = AuthoredType.Of(type);
    public List<Setting> Settings { get; } = [];
}
