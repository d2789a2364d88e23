namespace QN.Core.ConfigSerializer;

/// <summary>Decides by a property's access rule, if it has one, whether an editor shows it.</summary>
public delegate bool PropertyFilter(string? rule);

public static class PropertyFilters
{
    private const string RolePrefix = "Role:";

    public static bool All(string? rule) => true;

    public static bool NonTransient(string? rule) => rule != AccessRules.Transient;

    /// <summary>Leaves out what is for other roles only.</summary>
    public static PropertyFilter ForRole(params IReadOnlyCollection<string> roles) =>
        rule => rule == null || !rule.StartsWith(RolePrefix, StringComparison.Ordinal) || roles.Contains(rule[RolePrefix.Length..]);
}
