using System.Xml;

namespace Tillory.Core.Config;

/// <summary>
/// The base of the game's configs: a record that the parser fills by its mapping. Loading runs on a worker thread too, so a record touches
/// nothing but itself.
/// </summary>
public abstract class BaseFarmConfig : IConfig, IParseableConfig
{
    public bool Load(XmlNode root) => ConfigRecords.Parser.ParseConfig(this, root, 0);
}
