/*
 * Passes on what SystemInfo reports at the moment of the call and keeps nothing.
 */
namespace QN.Utils;

public static class NetworkReachabilityDetector
{
    public static Reachability GetNetworkReachability() => SystemInfo.Reachability;
}
