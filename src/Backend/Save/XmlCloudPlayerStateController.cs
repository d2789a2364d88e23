/*
 * Sends an XML document as its text and parses that text anew for each comparison, so the
 * comparator sees a separate document and not the one that was uploaded.
 */
using System.Xml;
using QN.Utils.Xml;

namespace QN.Backend;

/// <summary>For a saved game that is an XML document.</summary>
public sealed class XmlCloudPlayerStateController(
    ICloudConnector connector, IStateComparator<XmlDocument> comparator, string entityType, TimeSpan minInterval, IJsonSerializer serializer,
    RawStateHandler<string>? rawStateHandler = null)
    : CloudPlayerStateController<XmlDocument, string>(connector, comparator, entityType, minInterval, serializer, rawStateHandler)
{
    protected override string CreateContainer(XmlDocument state) => state.OuterXml;

    /// <summary>
    /// In CompareState an exception from here counts as Unspecified, and the local game is then
    /// written.
    /// </summary>
    protected override XmlDocument CreateState(string container) => XmlUtils.ParseXml(container);
}
