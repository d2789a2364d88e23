using System.Diagnostics;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Tillory.Engine.Desktop;

/// <summary>The host with a window. It runs the game's frames, shows what they draw and hands them what the player does.</summary>
public sealed class DesktopHost : Game
{
    private const string Title = "Tillory";

    /// <summary>A hitch must not make the game leap: frames never tell of more seconds than this.</summary>
    private const float LongestStep = 1 / 3f;

    /// <summary>How often a game that nobody sees looks whether that has changed. Milliseconds.</summary>
    private const int Nap = 100;

    /// <summary>After so long a frame the game counts as stuck.</summary>
    private static readonly TimeSpan LongestFrame = TimeSpan.FromSeconds(5);

    private static TaskCompletionSource? _wanted;

    private readonly DrawList _list = new();
    private readonly Action _start;
    private readonly Task<Speaker?> _speaker;
    private readonly Task _ready;
    private readonly ManualResetEventSlim _isLeaving = new();
    private PosixSignalRegistration? _terminated;
    private WindowEvents? _events;
    private FullScreen? _fullScreen;
    private Painter? _painter;
    private FramePace? _pace;
    private long _lastFrame;

    private DesktopHost(Action start)
    {
        _start = start;
        // While the window opens:
        _speaker = Task.Run(Speaker.Open);
        _ready = Task.WhenAll(Task.Run(AuthoredTypes.Prepare), Task.Run(static () => DeviceStore.Main));
        DisplayMode display = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
        // A small screen needs room for the window's title and the system's bar, too.
        int height = Math.Min(720, display.Height - 130);
        _ = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredDepthStencilFormat = DepthFormat.None,
            PreferredBackBufferWidth = Math.Min(height * 16 / 9, display.Width),
            PreferredBackBufferHeight = height,
        };
        Window.Title = Title;
        Window.AllowUserResizing = true;
        IsMouseVisible = true;
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
    }

    /// <summary>Opens the window and plays until it is closed.</summary>
    /// <param name="start">Makes the first scene, in an empty world.</param>
    /// <returns>The program's exit code.</returns>
    public static int Run(Action start)
    {
        using var host = new DesktopHost(start);
        if (!NativeWindow.CanBeSeen)
        {
            Console.Error.WriteLine("Tillory has no screen to open its window on.");
            return 1;
        }
        using MainThread.Scope scope = MainThread.Enter();
        host.Run(GameRunBehavior.Synchronous);
        host._isLeaving.Set();
        // The last save may still be on its way to a server.
        NativeWindow.Hide(host.Window.Handle);
        // Not in OnExiting: the window library leaves it out when the player closes the window.
        World.Quit();
        return 0;
    }

    /// <summary>Brings the window before all others, also when it is minimised. May be called from any thread; done when it is there.</summary>
    public static Task ComeToFront()
    {
        var wanted = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Volatile.Write(ref _wanted, wanted);
        return wanted.Task;
    }

    /// <summary>Tells the player something when there is no game to tell it.</summary>
    public static void Tell(string title, string message) => NativeWindow.ShowMessage(0, title, message, 0);

    protected override void Initialize()
    {
        base.Initialize();
        _ready.Wait();
        World.Start();
        // Before that there is nothing to be saved, and the system ends the program.
        _terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
        {
            App.Quit();
            // One that is stuck would stay for ever, and nobody could play on its farm.
            signal.Cancel = _isLeaving.Wait(LongestFrame);
        });
        if (_speaker.Result is { } speaker)
        {
            Audio.Device = speaker.Mix;
            App.Paused += speaker.Pause;
        }
        Screen.Reader = ReadWindow;
        Hardware.Graphics = NativeWindow.DescribeGraphics();
        Clipboard.Host = (NativeWindow.ReadClipboard, NativeWindow.WriteClipboard);
        Links.Opener = static link => Process.Start(new ProcessStartInfo(link.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        _events = new WindowEvents(Window);
        _fullScreen = new FullScreen(Window.Handle);
        _painter = new Painter(GraphicsDevice);
        _pace = new FramePace();
        TellSize();
        _start();
        ShowIcon().Forget();
        Task.Run(AuthoredTypes.PrepareClasses).Forget();
        GraphicsDevice.Present();   // Some drivers only then see that the window is no longer as small as it was made.
        _lastFrame = Stopwatch.GetTimestamp();
    }

    /// <summary>Decides whether there will be a frame.</summary>
    protected override void Update(GameTime gameTime)
    {
        if (Interlocked.Exchange(ref _wanted, null) is { } wanted)
        {
            NativeWindow.BringToFront(Window.Handle);
            wanted.SetResult();
        }
        App.SetPaused(_events!.IsMinimised);
        App.SetFocus(_events.HasFocus);
        if (!App.IsPaused && !App.WantsToQuit) return;
        SuppressDraw();
        if (App.WantsToQuit) Exit();
        else Thread.Sleep(Nap);
        _lastFrame = Stopwatch.GetTimestamp();
    }

    protected override void Draw(GameTime gameTime)
    {
        _pace!.Wait();
        float seconds = (float)Stopwatch.GetElapsedTime(_lastFrame).TotalSeconds;
        _lastFrame = Stopwatch.GetTimestamp();
        TellSize();
        World.Step(Math.Min(seconds, LongestStep));
        World.Draw(_list);
        _painter!.Draw(_list);
        World.EndFrame();
        _fullScreen!.FollowKeys();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            _events?.Dispose();
            _painter?.Dispose();
            _speaker.Result?.Dispose();
            _terminated?.Dispose();
        }
        base.Dispose(disposing);
    }

    /// <summary>The game's first frame is worth more than its picture in the task bar.</summary>
    private async Task ShowIcon()
    {
        await Frames.Until(static () => Time.Frame > 1);
        if (Assets.Resource<Sprite>("icon") is not { } icon) return;
        icon.Texture.PrepareAll();
        await Frames.Until(() => icon.Texture.IsReady);
        if (Pixels.Of(icon) is { } picture) NativeWindow.SetIcon(Window.Handle, picture);
    }

    private Pixels ReadWindow()
    {
        PresentationParameters window = GraphicsDevice.PresentationParameters;
        byte[] bytes = new byte[window.BackBufferWidth * window.BackBufferHeight * 4];
        GraphicsDevice.GetBackBufferData(bytes);
        for (int alpha = 3; alpha < bytes.Length; alpha += 4) bytes[alpha] = 255;
        return new Pixels(window.BackBufferWidth, window.BackBufferHeight, bytes);
    }

    private void TellSize() => Screen.SetSize(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
}
