namespace Tillory.Events;

public readonly record struct SettingsLanguageChanged(SystemLanguage Language);

public readonly record struct SettingsMusicChanged(bool MusicEnabled);

public readonly record struct SettingsSoundChanged(bool SoundEnabled);

/// <summary>The game falls silent for a film, or has its voice back.</summary>
public readonly record struct VideoAdMuteChanged(bool IsMuted);
