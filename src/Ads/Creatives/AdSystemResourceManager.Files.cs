namespace Quarnel.AdSystem;

internal sealed partial class AdSystemResourceManager
{
    private const string EmbeddedFolder = "AdSystem/";
    private const string TemporaryEnding = ".tmp";

    /// <summary>Nothing smaller is meant to be shown: it is an error page's pixel.</summary>
    private const int SmallestSide = 100;

    private static string CacheFolder => Path.Combine(AppPaths.Data, "AdSystem", "Cache");

    /// <summary>None when no file is named, and after a report when it is not here.</summary>
    public Sprite? LoadSprite(string name)
    {
        if (name.Length == 0) return null;
        if (FindCached(name) is { } path && ReadSprite(path) is { } cached) return cached;
        if (Assets.Resource<Sprite>(EmbeddedPathOf(name)) is { } embedded) return embedded;
        common.Error("Quarnel.AdSystemResourceManager.LoadSprite: failed to load sprite from cache at '{0}' and resources at '{1}'",
            name, EmbeddedPathOf(name));
        return null;
    }

    /// <inheritdoc cref="LoadSprite"/>
    public VideoAdUnit? LoadVideo(string name)
    {
        if (name.Length == 0) return null;
        if (FindCached(name) is { } path) return new VideoAdUnit(path, null);
        if (Assets.Resource<VideoClip>(EmbeddedPathOf(name)) is { } clip) return new VideoAdUnit("", clip);
        common.Error("Quarnel.AdSystemResourceManager.LoadVideoClip: failed to load video clip from resources at '{0}'", EmbeddedPathOf(name));
        return null;
    }

    public bool IsResourceEmbedded(string name) =>
        Assets.Resource<VideoClip>(EmbeddedPathOf(name)) != null || Assets.Resource<Sprite>(EmbeddedPathOf(name)) != null;

    public AdUnitResourceState Describe(string name)
    {
        if (IsResourceEmbedded(name)) return new AdUnitResourceState(name, true, null, "");
        if (!State.RemoteResourceState.TryGetValue(name, out RemoteResourceState? file)) return new AdUnitResourceState(name, false, null, "");
        string request = file.Ready ? ""
            : file.Request != null ? "In progress"
            : file.LatestError.Length > 0 ? file.LatestError
            : $"Download timer: {file.DownloadTimer:F1}";
        return new AdUnitResourceState(name, false, file.Ready, request);
    }

    /// <summary>A film cannot be shown. Whatever the server has sent instead of it goes, and is asked for anew.</summary>
    public void ForgetFilm(string name)
    {
        if (FindCached(name) is not { } path) return;
        Delete(path);
        if (State.RemoteResourceState.TryGetValue(name, out RemoteResourceState? film)) Postpone(film);
    }

    /// <summary>Begins with one file a frame.</summary>
    public void TryLoadRemoteResources()
    {
        foreach ((_, RemoteResourceState resource) in State.RemoteResourceState)
        {
            if (resource.Ready || resource.IsBusy || resource.DownloadTimer > 0) continue;
            TryLoadRemoteResource(State, resource).Forget(holder.Helper);
            return;
        }
    }

    private Sprite? ReadSprite(string path)
    {
        try
        {
            return Pixels.ToSprite(File.ReadAllBytes(path));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            common.Error("Quarnel.AdSystemResourceManager.TryLoadSpriteFromFile: failed to load sprite from '{0}' = {1}", path, exception);
            return null;
        }
    }

    private static string EmbeddedPathOf(string name) => EmbeddedFolder + Path.GetFileNameWithoutExtension(name);

    private static string CachedPathOf(string name) => Path.Combine(CacheFolder, name);

    private static string? FindCached(string name) => AppPaths.IsFileName(name) && File.Exists(CachedPathOf(name)) ? CachedPathOf(name) : null;

    /// <summary>There is a new config: everything it names is looked for, and what it does not name goes.</summary>
    private void ScheduleResources()
    {
        AbortDownloads();
        State.RemoteResourceState.Clear();
        foreach (InterstitialConfig ad in holder.Config.Interstitials)
        {
            Schedule(ad.Image, FileKind.Image);
            Schedule(ad.Video, FileKind.Video);
            Schedule(ad.AppIcon, FileKind.Image);
        }
        foreach (RewardedConfig ad in holder.Config.RewardedVideos)
        {
            Schedule(ad.Video, FileKind.Video);
            Schedule(ad.AppIcon, FileKind.Image);
        }
        CleanCache();
    }

    private void Schedule(string name, FileKind kind)
    {
        if (name.Length == 0) return;
        // Names come from a server, and become the names of files.
        if (AppPaths.IsFileName(name)) State.RemoteResourceState.TryAdd(name, new RemoteResourceState(name, kind));
        else common.Error("Quarnel.AdSystemResourceManager.ScheduleResource: '{0}' is refused: it is no plain file name", name);
    }

    private void CleanCache()
    {
        if (!Directory.Exists(CacheFolder)) return;
        common.Info("Quarnel.AdSystemResourceManager.TryCleanupUnusedRemoteResources: remove unused files from '{0}'", CacheFolder);
        var used = new HashSet<string>(State.RemoteResourceState.Keys, StringComparer.OrdinalIgnoreCase);
        foreach (string path in Directory.GetFiles(CacheFolder))
            if (!used.Contains(Path.GetFileName(path))) Delete(path);
    }

    private void Delete(string path)
    {
        try
        {
            File.Delete(path);
            common.Info("Quarnel.AdSystemResourceManager.TryCleanupUnusedRemoteResources: '{0}' is removed", path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            common.Error("Quarnel.AdSystemResourceManager.TryCleanupUnusedRemoteResources: failed to remove file at '{0}' = {1}", path, exception);
        }
    }

    private async Task TryLoadRemoteResource(AdSystemRuntimeState state, RemoteResourceState resource)
    {
        resource.IsBusy = true;
        try
        {
            resource.Ready = await IsCached(resource) || IsEmbedded(resource) || await Download(resource);
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.AdSystemResourceManager.TryLoadRemoteResource: '{0}' = {1}", resource.FileName, exception);
            resource.LatestError = exception.Message;
        }
        resource.IsBusy = false;
        if (resource.Ready) state.ForgetValidity();
        else Postpone(resource);
    }

    private void Postpone(RemoteResourceState resource)
    {
        resource.Ready = false;
        resource.DownloadTimer = (float)settings.RemoteResourceFailRetryInterval.TotalSeconds;
    }

    private async Task<bool> IsCached(RemoteResourceState resource)
    {
        string path = CachedPathOf(resource.FileName);
        if (!File.Exists(path)) return false;
        if (await IsUsable(path, resource.FileKind))
        {
            common.Info("Quarnel.AdSystemResourceManager.TryLoadRemoteResource: resource '{0}' already cached at '{1}'", resource.FileName, path);
            return true;
        }
        Delete(path);
        resource.LatestError = "Invalid cached file";
        return false;
    }

    private bool IsEmbedded(RemoteResourceState resource)
    {
        if (!IsResourceEmbedded(resource.FileName)) return false;
        common.Info("Quarnel.AdSystemResourceManager.TryLoadRemoteResource: resource '{0}' already found in resources at '{1}'",
            resource.FileName, EmbeddedPathOf(resource.FileName));
        return true;
    }

    private async Task<bool> Download(RemoteResourceState resource)
    {
        if (RemoteUrl is not { Length: > 0 } address) return false;
        string url = $"{address}/{Uri.EscapeDataString(resource.FileName)}", path = CachedPathOf(resource.FileName);
        // An earlier attempt may still be busy with its own.
        string temporary = $"{path}.{Time.Frame}{TemporaryEnding}";
        common.Info("Quarnel.AdSystemResourceManager.TryLoadRemoteResource: try to load resource '{0}' from '{1}'", resource.FileName, url);
        using var request = new HttpExchange(HttpMethod.Get, url) { SaveTo = temporary };
        resource.Request = request;
        resource.LatestError = "";
        request.Send();
        await Frames.Until(() => request.IsDone);
        resource.Request = null;
        try
        {
            if (IsWanted(resource) && IsWhole(resource, url, request) && await TryKeep(resource, temporary, path)) return true;
            if (resource.LatestError.Length == 0) resource.LatestError = "Invalid downloaded file";
            return false;
        }
        finally
        {
            FileUtils.DeleteIfExists(temporary);
        }
    }

    private bool IsWanted(RemoteResourceState resource) =>
        State.RemoteResourceState.TryGetValue(resource.FileName, out RemoteResourceState? wanted) && wanted == resource;

    private bool IsWhole(RemoteResourceState resource, string url, HttpExchange request)
    {
        if (request.Outcome != HttpOutcome.Success)
        {
            common.Error("Quarnel.AdSystemResourceManager.TryApplyRemoteResourceFromRequest: failed to download remote resource from '{0}': "
                + "isNetworkError = {1}, isHttpError = {2}, response code = {3}", url, IsNetworkError(request), IsHttpError(request), request.StatusCode);
            resource.LatestError = $"Response: {request.StatusCode} (network error: {IsNetworkError(request)}, http error: {IsHttpError(request)})";
            return false;
        }
        if (request.Received > 0 && request.Received == request.Announced) return true;
        common.Error("Quarnel.AdSystemResourceManager.TryApplyRemoteResourceToFile: invalid file size, downloadedBytes = {0}, contentLength = {1}, url = '{2}'",
            request.Received, request.AnswerHeader("Content-Length"), url);
        return false;
    }

    private async Task<bool> TryKeep(RemoteResourceState resource, string temporary, string path)
    {
        if (!await IsUsable(temporary, resource.FileKind)) return false;
        File.Move(temporary, path, overwrite: true);
        common.Info("Quarnel.AdSystemResourceManager.TryApplyRemoteResourceToFile: remote resource successfully moved from '{0}' to '{1}'", temporary, path);
        return true;
    }

    /// <summary>Looks at pictures down to their last pixel, beside the frame. A film shows by itself whether it is whole.</summary>
    private async Task<bool> IsUsable(string path, FileKind kind)
    {
        if (new FileInfo(path).Length == 0) return false;
        if (kind == FileKind.Video) return true;
        Pixels? picture = await Frames.InBackground(() => Pixels.Decode(File.ReadAllBytes(path)));
        if (picture is { Width: >= SmallestSide, Height: >= SmallestSide }) return true;
        common.Error("Quarnel.AdSystemResourceManager.ValidateFullFileContent: texture size is suspicious at '{0}' = {1}x{2}",
            path, picture?.Width ?? 0, picture?.Height ?? 0);
        return false;
    }
}
