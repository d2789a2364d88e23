/*
 * Keeps pictures and films as files in one folder, with an index in memory that leads from kind
 * and address to path. LoadPicture and SaveVideo share running loads through _pictures and _films,
 * so a second caller waits for the first one's task. A fetched film enters the index by itself, a
 * picture only when SavePicture is called with it. Adding a file removes none, so the limits hold
 * only through calls to CleanUp.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>
/// The files of ads, by the addresses they came from. There are never more of a kind than its limit, but for those that are in use. Nothing
/// outlives the program.
/// </summary>
internal sealed class CacheStateManager(AdCommonSettings common, AdNetworkSettings settings, Fetch fetch)
{
    /// <summary>
    /// The count is what CleanUp reduces a kind to; the name is the one under which a picture's
    /// download is measured.
    /// </summary>
    private static readonly Dictionary<CachedFileType, (int MaxCount, string OperationName)> Kinds = new()
    {
        [CachedFileType.Icon] = (10, "app_icon_request_time"),
        [CachedFileType.Static] = (4, "static_request_time"),
        [CachedFileType.Video] = (2, RequestTimer.Video),
        [CachedFileType.EndCard] = (4, "end_card_request_time"),
    };

    /// <summary>
    /// The kind is part of the key, so one address used as icon and as end card has two entries and
    /// two files.
    /// </summary>
    private readonly Dictionary<(CachedFileType Type, string Url), CachedFileEntry> _entries = [];
    /// <summary>
    /// Holds only loads that are still running, as does _films; ForgetAfterwards takes them out at
    /// their end.
    /// </summary>
    private readonly Dictionary<(CachedFileType Type, string Url), Task<byte[]?>> _pictures = [];
    private readonly Dictionary<string, Task<CacheResultDto>> _films = [];

    /// <summary>Whether somebody still needs the file.</summary>
    public Func<string, bool> IsInUse { get; set; } = static _ => false;

    private static string Folder => Path.Combine(AppPaths.Data, "VentrixAdNetwork", "Cache");

    /// <summary>
    /// Belongs before the first save: it deletes the files but leaves the index as it is. A failure
    /// is logged and the start goes on.
    /// </summary>
    public void CleanupCacheDirectoryOnStartup()
    {
        try
        {
            if (Directory.Exists(Folder)) Directory.Delete(Folder, recursive: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            common.Error("Quarnel.CacheStateManager.CleanupCacheDirectoryOnStartup: failed to cleanup cache directory = {0}, exception = {1}",
                Folder, exception);
        }
    }

    /// <summary>From the store, else from its server. None when it is no whole picture. Whoever wants the same at the same time gets the same.</summary>
    public async Task<Creative?> LoadPicture(CachedFileType type, string url, RequestTimer timer)
    {
        if (!_pictures.TryGetValue((type, url), out Task<byte[]?>? loading))
        {
            // Stored before ForgetAfterwards is called. A load that is already finished is removed
            // at once there, and in the other order it would stay in the dictionary for good.
            _pictures[(type, url)] = loading = ReadPicture(type, url, timer);
            ForgetAfterwards(_pictures, (type, url), loading).Forget();
        }
        // Running out of time ends only this caller's wait. The load goes on, and others who wait
        // for it can still get the picture.
        return await EndsWithin(timer.Limit(settings.WebRequestTimeOut), loading) && await loading is { } file ? new Creative(url, file) : null;
    }

    /// <summary>Keeps a picture as it came.</summary>
    public async Task<CacheResultDto> SavePicture(CachedFileType type, Creative picture)
    {
        if (Find(type, picture.Url) is { } known) return new CacheResultDto(known, ErrorDto.None);
        string path = GetCachedUrl(picture.Url);
        try
        {
            await Frames.InBackground(() =>
            {
                Directory.CreateDirectory(Folder);
                File.WriteAllBytes(path, picture.File);
                return true;
            });
        }
        catch (Exception exception)
        {
            common.LogExceptionCallback(exception);
            // The path is not in the index yet, so a half-written file would be found by nobody
            // and would stay until the next cleanup at startup.
            await Delete(path);
            return new CacheResultDto("", ErrorDto.Of(exception));
        }
        return Keep(type, picture.Url, path);
    }

    /// <summary>Brings a film into the store, unless it is there.</summary>
    /// <param name="timeOut">Seconds.</param>
    public async Task<CacheResultDto> SaveVideo(string url, float timeOut, RequestTimer timer)
    {
        if (Find(CachedFileType.Video, url) is { } known) return new CacheResultDto(known, ErrorDto.None);
        if (!_films.TryGetValue(url, out Task<CacheResultDto>? loading))
        {
            _films[url] = loading = LoadVideo(url, timeOut, timer);
            ForgetAfterwards(_films, url, loading).Forget();
        }
        // Each caller has its own limit, while the download keeps that of whoever began it. If the
        // first allows 30 seconds and a second 5, the second gets this error after 5, and the film
        // may still arrive in the store.
        return await EndsWithin(timeOut, loading) ? await loading : new CacheResultDto("", new ErrorDto("ConnectionError", ""));
    }

    /// <summary>A picture of the store. None when its file is gone or damaged.</summary>
    public Creative? TryLoadFromFile(string url, string path)
    {
        try
        {
            if (path.Length > 0 && File.Exists(path) && File.ReadAllBytes(path) is var file && Pixels.ReadSize(file) != null) return new Creative(url, file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            common.Error("Quarnel.CacheStateManager.TryLoadTextureFromFile: failed to load sprite from '{0}' = {1}", path, exception);
        }
        return null;
    }

    /// <summary>Removes the oldest files that nobody needs, until there are no more than allowed.</summary>
    public void CleanUp()
    {
        // Stops early when the rest is in use. With four films, three of them in use and a limit
        // of 2, one is removed and three stay.
        foreach ((CachedFileType type, (int maxCount, _)) in Kinds)
            while (_entries.Count(entry => entry.Key.Type == type) > maxCount && TryRemoveOldest(type));
    }

    /// <summary>A name of our own. Only the letters of the ending are the server's.</summary>
    internal static string GetCachedUrl(string remoteUrl)
    {
        // The query goes first, as it may hold slashes and dots of its own: "/a/film.mp4?v=1.2/x"
        // becomes "film.mp4", and the ending "mp4".
        string name = remoteUrl.Split('?', '#')[0];
        name = name[(name.LastIndexOf('/') + 1)..];
        string ending = name.Contains('.') ? string.Concat(name[(name.LastIndexOf('.') + 1)..].Where(char.IsAsciiLetterOrDigit).Take(8)) : "";
        // The Guid gives a new path at each call, even for the same address, so the caller has to
        // keep the result.
        return Path.Combine(Folder, Guid.NewGuid() + (ending.Length > 0 ? "." + ending : ""));
    }

    /// <summary>Somebody with more patience may have begun, and a picture also takes its time when it is here.</summary>
    private static async Task<bool> EndsWithin(float seconds, Task task)
    {
        // Nothing is cancelled at the deadline. True means only that the task has ended, perhaps
        // with an exception, which the caller meets when awaiting it.
        double deadline = Time.UnscaledNow + seconds;
        await Frames.Until(() => task.IsCompleted || Time.UnscaledNow >= deadline);
        return task.IsCompleted;
    }

    private static async Task ForgetAfterwards<TKey, T>(Dictionary<TKey, Task<T>> running, TKey key, Task<T> task) where TKey : notnull
    {
        try
        {
            await task;
        }
        finally
        {
            // Failed loads are removed as well, so the next request for the same address starts
            // afresh.
            running.Remove(key);
        }
    }

    private async Task<byte[]?> ReadPicture(CachedFileType type, string url, RequestTimer timer)
    {
        string? path = Find(type, url);
        byte[]? file = path == null ? await Download(type, url, timer) : TryLoadFromFile(url, path)?.File;
        // Downloaded and stored bytes both pass this check, in the background. Only a bad stored
        // file is reported below, for a failed download has already been logged.
        if (file != null && await Frames.InBackground(() => Creative.IsWhole(file))) return file;
        if (path != null)
            common.Error("Quarnel.CachedRequestManager.TryLoadCachedSprite: failed to load texture from file, remoteUrl = {0}, cachedUrl = {1}",
                Links.WithoutQuery(url), path);
        return null;
    }

    private async Task<byte[]?> Download(CachedFileType type, string url, RequestTimer timer)
    {
        FetchAnswer answer = await fetch.Ask(new FetchRequest(url, timer.Limit(settings.WebRequestTimeOut))
        {
            Headers = UserAgentProvider.Headers,
            Longest = FetchRequest.LongestPicture,
            Measure = (timer, Kinds[type].OperationName),
        });
        if (answer.IsSuccess) return answer.Bytes;
        TellFailure("OnLoadImageFinished", url, answer);
        return null;
    }

    private async Task<CacheResultDto> LoadVideo(string url, float timeOut, RequestTimer timer)
    {
        string path = GetCachedUrl(url);
        FetchAnswer answer = await fetch.Ask(new FetchRequest(url, timeOut)
        {
            Headers = UserAgentProvider.Headers,
            Longest = FetchRequest.LongestFilm,
            SaveTo = path,
            Measure = (timer, RequestTimer.Video),
        });
        if (answer.IsSuccess) return Keep(CachedFileType.Video, url, path);
        TellFailure("OnLoadFileFinished", url, answer);
        return new CacheResultDto("", answer.ToError());
    }

    private void TellFailure(string operation, string url, FetchAnswer answer)
    {
        string address = Links.WithoutQuery(url);
        if (answer.IsProtocolError) common.Error("Quarnel.StaticRequestManager.{0}: url = '{1}', protocol error ({2})", operation, address, answer.StatusCode);
        else common.Warning("Quarnel.StaticRequestManager.{0}: url = '{1}', connection error", operation, address);
    }

    private string? Find(CachedFileType type, string url)
    {
        // An entry counts only while its file exists. If the file has vanished, the entry is
        // dropped and the caller fetches it again.
        if (!_entries.TryGetValue((type, url), out CachedFileEntry? entry)) return null;
        if (File.Exists(entry.CachedUrl)) return entry.CachedUrl;
        _entries.Remove((type, url));
        return null;
    }

    private CacheResultDto Keep(CachedFileType type, string url, string path)
    {
        // The time is that of saving and is not renewed by use, so CleanUp goes by age in the
        // store, not by the last showing.
        _entries[(type, url)] = new CachedFileEntry(path, Time.Calendar.GetUtcNow().UtcDateTime);
        return new CacheResultDto(path, ErrorDto.None);
    }

    private bool TryRemoveOldest(CachedFileType type)
    {
        ((CachedFileType, string) key, CachedFileEntry? oldest) = _entries
            .Where(entry => entry.Key.Type == type && !IsInUse(entry.Value.CachedUrl)).OrderBy(static entry => entry.Value.CachedAt).FirstOrDefault();
        if (oldest == null) return false;
        // The entry goes before the file, so that Find cannot hand out a path whose deletion is
        // already under way.
        _entries.Remove(key);
        Delete(oldest.CachedUrl).Forget();
        return true;
    }

    // A disk may take longer for it than a frame has.
    private async Task Delete(string path)
    {
        try
        {
            await Frames.InBackground(() =>
            {
                // A file that is not there raises no error, so this also serves a save that failed
                // before it wrote anything.
                File.Delete(path);
                return true;
            });
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            common.LogExceptionCallback(exception);
        }
    }
}
