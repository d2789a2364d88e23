namespace Tillory.Engine.Tests;

/// <summary>A fresh world for each test. What the engine reports as an error fails the test unless it is expected.</summary>
public abstract class WorldTest : IDisposable
{
    protected WorldTest()
    {
        World.Start();
        Report.ExceptionThrown += (exception, _) => Errors.Add(exception.Message);
        Report.ErrorFound += Errors.Add;
    }

    /// <summary>What was reported; a test that expects errors takes them out.</summary>
    protected List<string> Errors { get; } = [];

    public virtual void Dispose()
    {
        World.Quit();
        GC.SuppressFinalize(this);
        Assert.Empty(Errors);
    }

    protected static void Step(int frames = 1, float seconds = 1 / 60f)
    {
        for (int i = 0; i < frames; i++)
        {
            World.Step(seconds);
            World.EndFrame();
        }
    }

    protected List<string> TakeErrors()
    {
        List<string> errors = [.. Errors];
        Errors.Clear();
        return errors;
    }
}
