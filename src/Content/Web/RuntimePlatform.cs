/*
 * The answers of PlatformDetector, which takes every value except Unknown, the default, for a
 * desktop.
 */
namespace QN.Utils;

public enum RuntimePlatform
{
    Unknown,
    WindowsPlayer,
    OSXPlayer,
    LinuxPlayer,
}
