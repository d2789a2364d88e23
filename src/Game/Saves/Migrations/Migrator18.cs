using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>The town opens. Whoever has played before sees neither what is new in it one by one nor the first comics.</summary>
internal static class Migrator18
{
    public static void MigrateTo19(XmlElement root)
    {
        root.GetOrAdd("meta").AddAttrValue("skip_unlocks_0220", true);
        root.SkipComicsUnlessNew();
    }
}
