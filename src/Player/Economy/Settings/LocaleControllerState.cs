namespace Tillory.Core.Controller.State;

/// <summary>The language that the player has chosen, or the device's.</summary>
public sealed class LocaleControllerState : XmlNodeSerializable<LocaleControllerState>
{
    [Saved("current_locale")] public SystemLanguage CurrentLocale { get; set => field = LocaleUtils.FixLanguage(value); } = LocaleUtils.FixedSystemLanguage;
}
