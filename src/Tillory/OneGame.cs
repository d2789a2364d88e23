using System.IO.Pipes;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Tillory.Engine.Desktop;

namespace Tillory;

/// <summary>
/// One folder of saves, one game: a second one would write over what the first has won. The system holds the lock, so that it ends with the game,
/// however that ends. Whoever starts a second game sees the first one come to the front.
/// </summary>
internal sealed partial class OneGame : IDisposable
{
    /// <summary>So long a game that is just being opened or closed may need, and one that lives to answer. Seconds.</summary>
    private const double Patience = 15;

    private const string Title = "Tillory";
    private const string LockName = "game.lock";
    private const string Silent = "Tillory plays on this farm already, in a window that does not answer. Please close that one first.";
    private const string SilentInRussian = "На этой ферме уже играют в другом окне, и оно не отвечает. Сначала закрой его.";

    private readonly string _folder;
    private readonly FileStream? _lock;

    private OneGame(string folder, FileStream? heldLock)
    {
        _folder = folder;
        _lock = heldLock;
        if (heldLock != null) Task.Run(AnswerOthers);
    }

    /// <summary>Null when another game has the folder. By then the player has been shown it, or knows why there is none.</summary>
    public static OneGame? TryOpen(string folder)
    {
        // Whoever deletes the folder of an open game deletes its lock too. That game still answers.
        bool isShown = !File.Exists(Path.Combine(folder, LockName)) && TryShowOther(folder, TimeSpan.Zero);
        DateTime end = DateTime.UtcNow.AddSeconds(Patience);
        while (!isShown && DateTime.UtcNow < end)
        {
            if (TryLock(folder) is { } game) return game;
            isShown = TryShowOther(folder, TimeSpan.FromSeconds(1));
        }
        if (isShown)
        {
            Console.Error.WriteLine($"Tillory is open already with the folder {folder}. --data FOLDER plays from another one.");
            return null;
        }
        Console.Error.WriteLine(Silent);
        // The plainest windows of Linux may know Latin letters only.
        DesktopHost.Tell(Title, OperatingSystem.IsLinux() ? Silent : $"{Silent}\n\n{SilentInRussian}");
        return null;
    }

    public void Dispose() => _lock?.Dispose();

    // Paths are long and hold signs that no name may have.
    private static string NameOf(string folder) => $"{Title}.{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(folder)))[..16]}";

    /// <summary>Where nothing can be written, there is nothing to be lost either.</summary>
    private static OneGame? TryLock(string folder)
    {
        try
        {
            return new OneGame(folder, new FileStream(Path.Combine(folder, LockName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException error) when (IsHeld(error))
        {
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new OneGame(folder, null);
        }
    }

    /// <summary>The systems' numbers for a file that somebody else has locked.</summary>
    private static bool IsHeld(IOException error) =>
        error.HResult == (OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsMacOS() ? 35 : 11);

    private static bool TryShowOther(string folder, TimeSpan patience)
    {
        try
        {
            // The system lets only the program that the player has just started bring a window to the front, or whom that allows to.
            if (OperatingSystem.IsWindows()) AllowToFront(-1);
            using var other = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.In, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            other.Connect(patience);
            return other.ReadAsync(new byte[1]).AsTask().WaitAsync(TimeSpan.FromSeconds(Patience)).GetAwaiter().GetResult() > 0;
        }
        catch (Exception error) when (error is IOException or TimeoutException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    [LibraryImport("user32", EntryPoint = "AllowSetForegroundWindow")]
    private static partial int AllowToFront(int process);

    private async Task AnswerOthers()
    {
        while (true)
        {
            try
            {
                await using var other = new NamedPipeServerStream(NameOf(_folder), PipeDirection.Out, 1, PipeTransmissionMode.Byte,
                    PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await other.WaitForConnectionAsync();
                await DesktopHost.ComeToFront().WaitAsync(TimeSpan.FromSeconds(Patience));
                other.WriteByte(1);
            }
            catch (Exception error) when (error is IOException or TimeoutException or UnauthorizedAccessException)
            {
                // Whoever asked is gone, or the game is busy with its end.
                await Task.Delay(TimeSpan.FromSeconds(1));
            }
        }
    }
}
