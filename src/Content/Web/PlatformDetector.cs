namespace QN.Utils;

/// <summary>Which kind of machine the program runs on. Linux is a desktop like the others.</summary>
public static class PlatformDetector
{
    public static RuntimePlatform GetPlatform() =>
        OperatingSystem.IsWindows() ? RuntimePlatform.WindowsPlayer
        : OperatingSystem.IsMacOS() ? RuntimePlatform.OSXPlayer
        : OperatingSystem.IsLinux() ? RuntimePlatform.LinuxPlayer
        : RuntimePlatform.Unknown;

    public static bool IsMobileRuntimePlatform() => false;

    public static bool IsDesktopRuntimePlatform() => GetPlatform() != RuntimePlatform.Unknown;

    public static bool IsWebRuntimePlatform() => false;
}
