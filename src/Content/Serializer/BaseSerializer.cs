namespace QN.Core.ConfigSerializer;

/// <summary>What the writers have in common: for which version of the program they write.</summary>
public abstract class BaseSerializer(ReflectionCache cache, VersionInfo? context)
{
    protected ReflectionCache Cache { get; } = cache;

    protected int GetConfigVersion(Type recordType) => context?.GetVersion(recordType) ?? Cache.GetImplementationInfo(recordType).Version;

    /// <summary>The properties that a file of the version to write has.</summary>
    protected IEnumerable<ParseablePropertyInfo> GetProperties(Type recordType)
    {
        int version = GetConfigVersion(recordType);
        return Cache.GetImplementationInfo(recordType).Properties.Where(property => property.ExistsIn(version));
    }
}
