namespace Tillory.Behaviour.Gameplay;

/// <summary>At least one of several conditions holds.</summary>
public sealed class AnyCondition : BaseClickCondition
{
    [NotNullOrEmptyCollection] public List<BaseClickCondition> Conditions { get; init; } = [];

    public override bool Check() => Conditions.Exists(static condition => condition.Check());
}
