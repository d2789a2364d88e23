/*
 * Pairs a scene's name with its kind; the default value is invalid and prints as "none".
 */
namespace Tillory.Core.Common;

public readonly record struct SceneName(SceneType Type, string Value)
{
    public bool IsValid => !string.IsNullOrEmpty(Value) && Type != SceneType.Unknown;

    public override string ToString() => IsValid ? Value : "none";
}
