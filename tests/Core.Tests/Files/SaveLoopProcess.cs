using System.Diagnostics;

namespace Tillory.Tests.Files;

/// <summary>Runs the program that saves one document again and again.</summary>
internal static class SaveLoopProcess
{
    public static Process Start(string folder, int saves, params string[] under)
    {
        string[] command = [.. under, "dotnet", typeof(SaveLoop.Program).Assembly.Location, folder, saves.ToString()];
        var start = new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true, RedirectStandardError = true };
        // A killed program would leave the runtime's debugging pipes behind.
        start.Environment["DOTNET_EnableDiagnostics"] = "0";
        return Process.Start(start)!;
    }
}
