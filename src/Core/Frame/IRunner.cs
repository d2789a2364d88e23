namespace QN.Utils;

/// <summary>Where an operation under a <see cref="RetryRunner{T}"/> reports how it went.</summary>
public interface IRunner<in T>
{
    void OnIterationFinished(T result);

    /// <summary>This is the last try, whatever came of it.</summary>
    void ForceFinish(T result);
}
