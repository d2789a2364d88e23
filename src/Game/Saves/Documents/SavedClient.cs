using System.Xml;

namespace Tillory.Core.State;

/// <summary>Tells which client wrote a document. Only the first two numbers of a version count: smaller updates leave the saved game as it is.</summary>
internal static class SavedClient
{
    public static int Running => GetAge(ProjectContextResolver.Version);

    /// <summary>Larger than <see cref="Running"/> for a document from the future.</summary>
    public static int Read(XmlNode root) => GetAge(VersionInfo.FromUniqueVersion(GetNumber(root)));

    public static int GetNumber(XmlNode root) => root.GetAttrValue("client", 0);

    private static int GetAge(VersionInfo version) => version.ToUniqueVersion(withMajor: true, withMinor: true, withRev: false, withQa: false);
}
