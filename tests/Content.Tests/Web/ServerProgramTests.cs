using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Tillory.Tests.Web;

public sealed class ServerProgramTests
{
    /// <summary>Any page in a browser can ask for any path.</summary>
    [Fact]
    public async Task No_path_gives_orders_to_the_terminal()
    {
        using var folder = new TempFolder();
        using Process server = Process.Start(new ProcessStartInfo("dotnet", [typeof(LocalServer).Assembly.Location, folder.Path, "0", folder["data"]])
        {
            RedirectStandardOutput = true,
        })!;
        try
        {
            string address = Regex.Match((await server.StandardOutput.ReadLineAsync())!, @"http://[\d.]+:\d+").Value;
            using var browser = new HttpClient(new SocketsHttpHandler { UseProxy = false });
            await browser.GetAsync(address + "/%1B]0;title%07%0A200%20all");
            string? line = "";
            while (line?.StartsWith("404", StringComparison.Ordinal) == false) line = await server.StandardOutput.ReadLineAsync();
            Assert.Equal("404 ?]0;title??200 all", line);
        }
        finally
        {
            server.Kill();
        }
    }
}
