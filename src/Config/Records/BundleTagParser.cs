/*
 * Lets the config parser fill BundleTag values; ConfigRecords hands it to the cache.
 */
namespace Tillory.Common;

public sealed class BundleTagParser : SimpleTypeParser
{
    public override Type GetParserType() => typeof(BundleTag);

    public override object ParseValue(string text, string format) => new BundleTag(text);
}
