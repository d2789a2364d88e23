namespace Tillory.Engine;

/// <summary>Tells authors what a value of this type looks like when they got it wrong: <c>[WrittenAs("a colour like FFCC00")]</c>.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class WrittenAsAttribute(string looks) : Attribute
{
    public string Looks { get; } = looks;
}
