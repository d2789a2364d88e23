using System.Globalization;
using Tillory.Server;
using Tillory.Server.Players;

if (args.Length is 0 or > 3 || !Directory.Exists(args[0]))
{
    Console.Error.WriteLine("Server CONTENT [PORT] [DATA]: serves what the content builder has written to games on this machine, and keeps their players' "
        + "saves in the folder DATA (build/server), until Ctrl+C.");
    return 1;
}
string data = args.Length > 2 ? args[2] : Path.Combine("build", "server");
ServerKeys keys = ServerKeys.Open(data);
await using LocalServer server = await LocalServer.Start(args[0], args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 0);
server.Files.Locate = ContentFolder.Locate;
server.Services.Add(new PlayerService(keys, data));
server.Answered += static answer => Console.WriteLine($"{answer.Status} {answer.Path}");
Console.WriteLine($"{Path.GetFullPath(args[0])} is served at {server.Address}. A game uses it with these settings in its environment:");
foreach (string setting in keys.Settings(server.Address)) Console.WriteLine($"  {setting}");
await server.WaitForEnd();
return 0;
