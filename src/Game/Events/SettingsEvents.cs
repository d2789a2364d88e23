/*
 * Carry changed settings as immutable values, one type for each setting.
 */
namespace Tillory.Events;

public readonly record struct SettingsLanguageChanged(SystemLanguage Language);

public readonly record struct SettingsMusicChanged(bool MusicEnabled);

public readonly record struct SettingsSoundChanged(bool SoundEnabled);
