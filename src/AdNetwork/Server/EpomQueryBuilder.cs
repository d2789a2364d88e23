/*
 * Builds the query of an ad request from the placement key, the public IP address, the time zone,
 * digests of the ids and the kind of machine. The constructor has the advertising id asked for in
 * the first frame, and the answer is kept for later queries. CreateQueryParams gives null while no
 * IP address is known, and then no request is sent.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Tells the ad server for which place an ad is wanted, and on what kind of machine.</summary>
internal sealed class EpomQueryBuilder
{
    private readonly AdCommonSettings _common;
    private readonly IIpResolver _ip;
    /// <summary>
    /// Filled when the platform answers; a query built earlier does not wait for it.
    /// </summary>
    private string _advertisingId = "";

    public EpomQueryBuilder(AdCommonSettings common, AdNetworkHelper helper, IIpResolver ip, AdvertisingIdResolver advertisingId)
    {
        (_common, _ip) = (common, ip);
        // Start callbacks run only in the helper's first frame, so this object must be made before
        // it.
        helper.ExecuteOnStart(() => advertisingId.DetectAdvertisingId(id => _advertisingId = id));
    }

    /// <summary>None while the machine's public address is not known: without it there are no ads.</summary>
    public IReadOnlyList<(string Key, string Value)>? CreateQueryParams(string placementKey)
    {
        if (_ip.IP is not { } address) return null;
        // The values are still unescaped here; AddQueryParams escapes them.
        List<(string, string)> query = [("key", placementKey), ("clientIp", address.ToString()), ("clientUa", UserAgentProvider.UserAgent)];
        if (GetTimeZoneOffset() is { } hours) query.Add(("tz", hours.ToString(CultureInfo.InvariantCulture)));
        query.AddRange(
        [
            ("didsha1", HashUtility.ComputeSHA1(SystemInfo.DeviceId)),
            ("didmd5", HashUtility.ComputeMD5(SystemInfo.DeviceId)),
            ("dpidsha1", HashUtility.ComputeSHA1(_advertisingId)),
            ("dpidmd5", HashUtility.ComputeMD5(_advertisingId)),
            ("model", DeviceDetector.Model),
            ("devicetype", DeviceDetector.DeviceType.ToString(CultureInfo.InvariantCulture)),
            ("clientOs", RuntimeInformation.OSDescription),
            ("apn", DeviceDetector.ApplicationId),
        ]);
        return query;
    }

    /// <summary>Whole hours, without the rest.</summary>
    private int? GetTimeZoneOffset()
    {
        try
        {
            // The cast cuts towards zero: +05:30 is 5.5 and gives 5, -03:30 gives -3.
            return (int)Time.Calendar.GetLocalNow().Offset.TotalHours;
        }
        catch (Exception exception)
        {
            _common.Error("Quarnel.EpomQueryBuilder.GetTimeZoneOffset: failed to get time zone offset: {0}", exception.Message);
            _common.LogExceptionCallback(exception);
            return null;
        }
    }
}
