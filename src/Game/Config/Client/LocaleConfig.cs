using System.Xml;
using QN.Configs;

namespace Tillory.Core.Config;

/// <summary>The texts of one language, by key.</summary>
public sealed class LocaleConfig : IConfig
{
    public Dictionary<string, string> Translations { get; } = [];

    public bool Load(XmlNode root) => true;
}
