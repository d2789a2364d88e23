namespace QN.Configs.Exceptions;

public sealed class ConfigPackDownloadException(string pack, Exception? cause) : WrapperException($"Failed to download config pack: '{pack}'", cause);

public sealed class ConfigPackProcessException(string pack, Exception? cause) : WrapperException($"Failed to process config pack: '{pack}'", cause);

public sealed class ConfigParseException(string fileName, Exception? cause = null) : WrapperException($"Failed to parse config: '{fileName}'", cause);

public sealed class ConfigValidateException(string fileName, Exception? cause) : WrapperException($"Failed to validate config: '{fileName}'", cause);
