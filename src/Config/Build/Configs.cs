namespace Tillory.Context;

/// <summary>What is settled before the game begins: for whom this build is, and with which services it works.</summary>
public static class Configs
{
    private static ConfigSettings? _current;

    static Configs() => World.Cleared += static () => SetBuildType(BuildType.PRODUCTION);

    public static BuildType CurBuildType { get; private set; } = BuildType.PRODUCTION;

    public static ConfigSettings Current => _current ??= new ConfigSettings(CurBuildType, ServiceKeys.Read(CurBuildType));

    public static bool IsProd => CurBuildType == BuildType.PRODUCTION;

    public static bool IsDev => CurBuildType == BuildType.DEV;

    /// <summary>To be called before anything reads the settings.</summary>
    public static void SetBuildType(BuildType type)
    {
        CurBuildType = type;
        _current = null;
    }
}
