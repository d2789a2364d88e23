using System.Globalization;
using Tillory.Server;
using Tillory.Server.Ads;
using Tillory.Server.Autotest;
using Tillory.Server.Events;
using Tillory.Server.Players;

if (args is ["report", ..])
{
    EventReport.Print(args.Length > 1 ? args[1] : Path.Combine("build", "server"));
    return 0;
}
if (args.Length is 0 or > 3 || !Directory.Exists(args[0]))
{
    Console.Error.WriteLine("Server CONTENT [PORT] [DATA]: serves what the content builder has written to games on this machine, and keeps their players' "
        + "saves in the folder DATA (build/server), until Ctrl+C.\n"
        + "Server report [DATA]: how often each level was begun, won, lost and left.");
    return 1;
}
string data = args.Length > 2 ? args[2] : Path.Combine("build", "server");
ServerKeys keys = ServerKeys.Open(data);
await using LocalServer server = await LocalServer.Start(args[0], args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 0);
server.KeepsAnswers = false;
server.Files.Locate = ContentFolder.Locate;
var ads = new AdService(Path.Combine(args[0], "configs", "ad_network"));
ads.Noted += static note => Console.WriteLine($"    {PlainText.InOneLine($"{note}")}");
server.Services.AddRange([ads, new PlayerService(keys, data), new EventService(keys, data), new SupportService(keys, data), new SessionService(data),
    new PromotionService()]);
server.Answered += static answer => Console.WriteLine($"{answer.Status} {PlainText.InOneLine(answer.Path)}");
Console.WriteLine($"{Path.GetFullPath(args[0])} is served at {server.Address}. A game uses it with these settings in its environment:");
foreach (string setting in keys.Settings(server.Address)) Console.WriteLine($"  {setting}");
await server.WaitForEnd();
return 0;
