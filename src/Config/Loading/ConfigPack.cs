namespace Tillory.Core.Common;

/// <summary>The archives in which configs are downloaded. In lower case the name is the file's.</summary>
public enum ConfigPack
{
    Main = 0,
    Balance = 1,
    Locales = 2,
    Meta = 3,
    Version = 4,
    Event = 5,
    Endless = 6,
    Features = 7,
}
