using System.Xml;
using QN.Utils.Xml;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Reads the address of the one film out of a film list.</summary>
internal sealed class VastParser(AdCommonSettings common)
{
    /// <summary>None, after a report, for a list that holds anything but one film.</summary>
    public string? TryParse(string? vast)
    {
        try
        {
            if (PickOne(XmlUtils.ParseXml(vast ?? ""), "VAST/Ad/InLine/Creatives/Creative") is not { } creative
                || PickOne(creative, "Linear/MediaFiles/MediaFile") is not { } film) return null;
            string url = film.InnerText;
            if (url == url.Trim() && Uri.IsWellFormedUriString(url, UriKind.Absolute)) return url;
            common.Info("Quarnel.VastParser.TryParse: invalid URL in MediaFile inner text = {0}", Links.WithoutQuery(url));
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.VastParser.TryParse: unexpected error on VAST content = {0}, exception = {1}", $"{vast?.Length} letters", exception);
            common.LogExceptionCallback(exception);
        }
        return null;
    }

    private XmlNode? PickOne(XmlNode node, string path)
    {
        XmlNodeList found = node.SelectNodes(path)!;
        if (found.Count == 1) return found[0];
        common.Error("Quarnel.VastParser.TryParse: invalid {0} nodes count = {1} (only 1 is supported)", path[(path.LastIndexOf('/') + 1)..], found.Count);
        return null;
    }
}
