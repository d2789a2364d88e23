namespace Tillory.Engine;

/// <summary>Lets templates and data assets set a field or property that code from outside cannot: <c>_title</c> becomes the attribute <c>title</c>.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;
