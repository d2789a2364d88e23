/*
 * Keeps the chosen language, starting from the device's, and runs a loaded value through
 * LocaleUtils before it is used.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The language that the player has chosen, or the device's.</summary>
public sealed class LocaleControllerState : XmlNodeSerializable<LocaleControllerState>
{
    public SystemLanguage CurrentLocale { get; set; } = LocaleUtils.FixedSystemLanguage;

    public LocaleControllerState Load(XmlNode node)
    {
        // The fallback is the current value, so a save without the attribute keeps the language
        // set so far.
        CurrentLocale = LocaleUtils.FixLanguage(node.GetAttrValue("current_locale", CurrentLocale));
        return this;
    }

    public void Save(XmlElement element) => element.AddAttrValue("current_locale", CurrentLocale);
}
