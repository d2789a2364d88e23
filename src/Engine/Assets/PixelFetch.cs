namespace Tillory.Engine;

/// <summary>Fetches the levels of a texture in the background. They are handed over once and not kept.</summary>
internal sealed class PixelFetch(Func<PixelLevels> read)
{
    private Task<PixelLevels>? _running;
    private bool _isBroken;

    /// <summary>Stays true for pixels that cannot be read: nobody tries a second time.</summary>
    public bool HasBegun => _running != null || _isBroken;

    public bool IsReady => _running is { IsCompleted: true };

    /// <summary>There is nothing to wait for: they are ready, or will never be.</summary>
    public bool IsOver => IsReady || _isBroken;

    public void Begin()
    {
        if (!_isBroken) _running ??= Background.Run(read);
    }

    /// <summary>Nobody will take what has been fetched.</summary>
    public void Drop()
    {
        _running?.ContinueWith(static fetched => fetched.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        _running = null;
    }

    /// <summary>Waits for the levels, which the caller disposes. None, after a report, when they cannot be read.</summary>
    public PixelLevels? Take(Texture texture)
    {
        Begin();
        try
        {
            return _running?.GetAwaiter().GetResult();
        }
        catch (Exception error) when (error is IOException or InvalidDataException or ObjectDisposedException)
        {
            Report.Error($"The pixels of {texture.Address} cannot be read: {error.Message}");
            _isBroken = true;
            return null;
        }
        finally
        {
            _running = null;
        }
    }
}
