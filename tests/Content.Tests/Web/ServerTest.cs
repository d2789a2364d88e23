using System.Diagnostics;

namespace Tillory.Tests.Web;

/// <summary>A world beside a real server that serves <see cref="Served"/>.</summary>
public abstract class ServerTest : WorldTest, IAsyncLifetime
{
    /// <summary>As in some offices. What is meant for this machine must not go there.</summary>
    static ServerTest() => HttpClient.DefaultProxy = new System.Net.WebProxy("http://127.0.0.1:1");

    protected TempFolder Served { get; } = new();

    protected LocalServer Server { get; private set; } = null!;

    protected WebRequestManager Requests { get; private set; } = null!;

    public async Task InitializeAsync()
    {
        Requests = new WebRequestManager(EngineContext.Instance, LogErrors, static exception => QN.Utils.Logger.Log.TraceException(exception));
        Server = await LocalServer.Start(Served.Path);
    }

    public async Task DisposeAsync()
    {
        await Server.DisposeAsync();
        Served.Dispose();
    }

    protected void Serve(string name, string contents)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Served[name])!);
        File.WriteAllText(Served[name], contents);
    }

    /// <summary>Frames go by until it holds; the server answers in its own time.</summary>
    protected static void StepUntil(Func<bool> condition, float seconds = 1 / 60f)
    {
        var watch = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(watch.Elapsed.TotalMinutes < 2, "Nothing came for two minutes.");
            Step(seconds);
            Thread.Sleep(1);
        }
    }

    private static void LogErrors(TraceType type, string format, object?[] arguments)
    {
        if (type == TraceType.Error) QN.Utils.Logger.Log.TraceErrorFormat(LogTag.Web, format, arguments);
    }
}
