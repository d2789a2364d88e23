using Tillory.ContentServer;

if (args.Length is 0 or > 2 || !Directory.Exists(args[0]))
{
    Console.Error.WriteLine("ContentServer CONTENT [PORT]: serves what the content builder has written to a game on this machine, until Ctrl+C.");
    return 1;
}
await using FileServer server = await FileServer.Start(args[0], args.Length > 1 ? int.Parse(args[1], System.Globalization.CultureInfo.InvariantCulture) : 0);
server.Locate = ContentFolder.Locate;
server.Answered += static answer => Console.WriteLine($"{answer.Status} {answer.Path}");
Console.WriteLine($"{Path.GetFullPath(args[0])} is served at {server.Address}");
await server.WaitForEnd();
return 0;
