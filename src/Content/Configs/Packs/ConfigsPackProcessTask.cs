using System.IO.Compression;
using System.Text;
using System.Xml;
using static QN.Configs.ConfigsPackProcessStatus;

namespace QN.Configs;

/// <summary>
/// Takes one downloaded pack from archive to config objects, one small step a call. Some steps are the main thread's, all others the worker's;
/// the status tells whose turn it is, and only that thread replaces the state, so that neither waits for the other.
/// </summary>
public sealed class ConfigsPackProcessTask<TPack>(bool runtimeValidate, ConfigsUtils<TPack> utils, TPack pack) where TPack : notnull
{
    /// <summary>Bytes, many times what all configs of the game take. A small archive can hold gigabytes.</summary>
    private const long MostUnpacked = 32 << 20;

    private volatile State _state = new();

    public TPack Pack { get; } = pack;

    public ConfigsPackProcessStatus Status => _state.Status;

    public List<ConfigProcessData> Configs => [.. _state.Configs];

    public bool IsFinished => Status == Finished;

    public bool IsFailed => Status is ConfigsPackProcessStatus.DownloadFailed or UnpackFailed or ParsingFailed or ProcessingFailed or LoadingFailed;

    public bool IsMainThreadRequired => Status is PrepareForProcessing or ConfigsPackProcessStatus.PrepareForFinish;

    /// <summary>The pack brought nothing although the saved copies are not known to be current: the servers do not have it.</summary>
    public bool IsEmbedded => _state is { Status: Finished, Configs.Count: 0, FromCache: false };

    public void DownloadFailed(string url) => _state = _state with { Status = ConfigsPackProcessStatus.DownloadFailed, Url = url };

    public void ArchiveReady(byte[] data, string url) => _state = _state with { Status = ConfigsPackProcessStatus.ArchiveReady, Data = data, Url = url };

    public void PrepareForFinish(bool fromCache, string url) =>
        _state = _state with { Status = ConfigsPackProcessStatus.PrepareForFinish, FromCache = fromCache, Url = url };

    /// <summary>Takes the step that is due. False when there is none.</summary>
    public bool Process()
    {
        State state = _state;
        State? next = state.Status switch
        {
            ConfigsPackProcessStatus.ArchiveReady => Unpack(state),
            Parsing => Parse(state),
            PrepareForProcessing => PrepareSchemas(state),
            Processing => SelectRoot(state),
            Loading => Load(state),
            ConfigsPackProcessStatus.PrepareForFinish => NameFolder(state),
            _ => null,
        };
        if (next == null) return false;
        _state = next;
        return true;
    }

    private static State Fail(State state, ConfigsPackProcessStatus status) => state with { Status = status, Configs = [], Data = null };

    private State Unpack(State state)
    {
        try
        {
            var configs = new List<ConfigProcessData>();
            using var archive = new ZipArchive(new MemoryStream(state.Data!), ZipArchiveMode.Read);
            if (archive.Entries.Sum(static entry => entry.Length) > MostUnpacked)
                throw new InvalidDataException($"The archive unpacks to more than {MostUnpacked} bytes.");
            foreach (ZipArchiveEntry entry in archive.Entries)
            {
                if (entry.Name.Length == 0 || entry.Name.StartsWith('.') || !IsWanted(entry.Name)) continue;
                configs.Add(new ConfigProcessData(entry.Name, ConfigsUtils<TPack>.GetSchemaPath(entry.Name), ReadText(entry)));
            }
            return state with { Status = Parsing, Configs = configs, Data = null };
        }
        catch (Exception exception)
        {
            Log.TraceException(new ConfigPackProcessException(state.Url, exception));
            return Fail(state, UnpackFailed);
        }
    }

    private static string ReadText(ZipArchiveEntry entry)
    {
        var contents = new MemoryStream();
        using (Stream packed = entry.Open()) packed.CopyTo(contents);
        // The archive's reader does not compare the checksum.
        uint crc32 = ~contents.ToArray().Aggregate(uint.MaxValue, static (crc, octet) => HashUtils.Updc32(octet, crc));
        if (crc32 != entry.Crc32) throw new InvalidDataException($"{entry.FullName} is damaged.");
        contents.Position = 0;
        using var reader = new StreamReader(contents, Encoding.UTF8);
        return reader.ReadToEnd();
    }

    private bool IsWanted(string fileName) =>
        ConfigsUtils<TPack>.TryParseConfigFileName(fileName)
            && utils.TryCreateSetupByFileName(fileName) is { } setup && utils.Comparer.Equals(setup.Pack, Pack);

    private static State Parse(State state)
    {
        if (state.Configs.Find(static config => !config.IsParsed) is not { } config) return state with { Status = PrepareForProcessing };
        config.FinishParse(XmlUtils.LoadXmlDocumentFromText(config.Content, config.FileName, false, 0).Document);
        return config.IsParsed ? state : Fail(state, ParsingFailed);
    }

    private static State PrepareSchemas(State state)
    {
        var validator = new XmlValidator();
        foreach (ConfigProcessData config in state.Configs) validator.PreloadSchemaSet(config.SchemaPath);
        return state with { Status = Processing, Validator = validator };
    }

    private State SelectRoot(State state)
    {
        if (state.Configs.Find(static config => !config.IsProcessed) is not { } config) return state with { Status = Loading };
        XmlDocument? document = config.RawXmlDoc;
        if (runtimeValidate) document = state.Validator!.ValidateXmlDocument(config.FileName, document, config.SchemaPath);
        config.FinishProcess(document.SelectFirstNode("root"));
        return config.IsProcessed ? state : Fail(state, ProcessingFailed);
    }

    private State Load(State state)
    {
        if (state.Configs.Find(static config => !config.IsLoaded) is not { } config)
            return state with { Status = ConfigsPackProcessStatus.PrepareForFinish, FromCache = false };
        config.FinishLoad(Load(config));
        return config.IsLoaded ? state : Fail(state, LoadingFailed);
    }

    private ConfigInfo? Load(ConfigProcessData config)
    {
        try
        {
            if (utils.TryCreateSetupByFileName(config.FileName)?.Create() is not { } loaded) return null;
            if (!loaded.Load(config.XmlRoot!) && runtimeValidate) throw new ConfigParseException(config.FileName);
            return new ConfigInfo(loaded, ConfigsUtils<TPack>.GetConfigVariant(config.FileName), config.FileName);
        }
        catch (Exception exception)
        {
            Log.TraceException(new ConfigPackProcessException(utils.GetConfigsPackString(Pack), exception));
            return null;
        }
    }

    private static State NameFolder(State state)
    {
        string folder = XmlUtils.GetDefaultDataDirectory();
        foreach (ConfigProcessData config in state.Configs) config.RootPath = folder;
        return state with { Status = Finished };
    }

    private sealed record State
    {
        public ConfigsPackProcessStatus Status { get; init; }
        public string Url { get; init; } = "";
        public bool FromCache { get; init; }
        public List<ConfigProcessData> Configs { get; init; } = [];
        public byte[]? Data { get; init; }
        public XmlValidator? Validator { get; init; }
    }
}
