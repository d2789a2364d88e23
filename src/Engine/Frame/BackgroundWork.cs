namespace Tillory.Engine;

/// <summary>Something that is done beside the frames again and again, see <see cref="Background.Run(BackgroundWork)"/>.</summary>
internal abstract class BackgroundWork : IThreadPoolWorkItem
{
    /// <summary>An exception that leaves it would end the program.</summary>
    protected abstract void Work();

    void IThreadPoolWorkItem.Execute()
    {
        try
        {
            Work();
        }
        finally
        {
            Background.Leave();
        }
    }
}
