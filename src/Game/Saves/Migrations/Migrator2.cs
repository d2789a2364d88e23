using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Players are asked anew for a rating, but not those who never want to be asked again.</summary>
internal static class Migrator2
{
    public static void MigrateTo3(XmlElement root)
    {
        XmlElement rateMe = root.GetOrAdd("rate_me");
        bool isStopped = rateMe.IsSet("stop");
        rateMe.RemoveAll();
        rateMe.AddAttrValue("stop", isStopped);
        rateMe.AddAttrValue("skip", true);
    }
}
