namespace QN.Configs;

/// <summary>Fetches the archive of a pack. Before its promise resolves it has told the task how that went.</summary>
public interface IConfigPackLoader<TPack> where TPack : notnull
{
    Promise DownloadConfigPacks(ConfigsLoaderState<TPack> state, ConfigsPackProcessTask<TPack> task, TPack pack);
}
