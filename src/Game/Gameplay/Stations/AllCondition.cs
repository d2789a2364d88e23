namespace Tillory.Behaviour.Gameplay;

/// <summary>Every one of several conditions holds.</summary>
public sealed class AllCondition : BaseClickCondition
{
    [NotNullOrEmptyCollection] public List<BaseClickCondition> Conditions { get; init; } = [];

    public override bool Check() => Conditions.TrueForAll(static condition => condition.Check());
}
