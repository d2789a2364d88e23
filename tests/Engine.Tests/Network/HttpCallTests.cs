/*
 * Checks HttpCall against a local socket that sends raw answers, and against plain file paths.
 * Where the server answers, the call is sent first, Answer then accepts and serves it, and Done
 * waits until the results can be read. The listener and the folder live for one test and go in
 * Dispose.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tillory.Engine.Tests;

public sealed class HttpCallTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tillory").FullName;
    /// <summary>
    /// Port 0 lets the system pick a free port. Its number is known only after Start, so Url must
    /// not be read earlier.
    /// </summary>
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);

    public HttpCallTests() => _server.Start();

    /// <summary>
    /// Nothing here makes the folder "new", so the call has to create it before it can write.
    /// </summary>
    private string ResultFile => Path.Combine(_folder, "new", "result");

    private string Url => $"http://{_server.LocalEndpoint}/file";

    public override void Dispose()
    {
        _server.Dispose();
        Directory.Delete(_folder, true);
        base.Dispose();
    }

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 5\r\nETag: \"7\"\r\n\r\nhello", 200, "hello", "\"7\"")]
    [InlineData("HTTP/1.1 304 Not Modified\r\nETag: \"7\"\r\n\r\n", 304, "", "\"7\"")]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\nnone", 404, "none", null)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 50\r\n\r\ncut off", 0, "", null)]
    [InlineData("no answer", 0, "", null)]
    [InlineData("", 0, "", null)]
    public async Task An_answer_counts_only_when_it_is_whole_and_only_a_good_one_leaves_a_file(string answer, int status, string data, string? tag)
    {
        // The round without a file comes first, as it checks that no file exists; the other leaves
        // one behind after a 200.
        foreach (string? file in new[] { null, ResultFile })
        {
            var call = new HttpCall(HttpMethod.Post, Url) { Body = "question"u8.ToArray(), ResultFile = file };
            Assert.True(call.TrySetHeader("If-None-Match", "odd tag"));
            Assert.False(call.TrySetHeader("Authorization", "line\nbreak"));
            call.Send();
            string asked = await Answer(answer);
            Assert.EndsWith("question", asked);
            Assert.Contains("If-None-Match: odd tag", asked);
            await Done(call);

            // Status 0 stands for an answer that isn't whole, such as 7 bytes where 50 were
            // promised. A 304 is neither kind of error, though it leaves no file.
            Assert.Equal((status, status == 0, status == 404), (call.Status, call.IsConnectionError, call.IsHttpError));
            Assert.Equal(status is 0 or 404, call.Error != null);
            // With a result file the body of a 200 is kept out of Data.
            Assert.Equal(file != null && status == 200 ? "" : data, status == 0 ? "" : Encoding.UTF8.GetString(call.Data));
            Assert.Equal(tag, call.Header("ETag"));
            Assert.Equal(file != null && status == 200, File.Exists(ResultFile));
        }
    }

    [Fact]
    public async Task A_silent_server_is_given_up_when_the_time_is_over_or_nobody_wants_to_wait()
    {
        // Nobody calls Answer here, so only the timeout and the abort can end these calls.
        HttpCall late = new HttpCall(HttpMethod.Get, Url) { Timeout = TimeSpan.FromMilliseconds(1) }.Send();
        HttpCall unwanted = new HttpCall(HttpMethod.Get, Url).Send();
        unwanted.Abort();
        await Done(late);
        await Done(unwanted);
        Assert.True(late.IsConnectionError && unwanted.IsConnectionError);
    }

    [Fact]
    public async Task A_folder_serves_like_a_server()
    {
        string path = Path.Combine(_folder, "a b.txt");
        File.WriteAllText(path, "hello");
        // A path works as an address even with a space in it. A missing file gives 404, like a
        // server, while text that is no full path fails as a connection error.
        HttpCall found = new HttpCall(HttpMethod.Get, path).Send(), missing = new HttpCall(HttpMethod.Get, path + "x").Send(), wrong = new HttpCall(HttpMethod.Get, "no address").Send();
        foreach (HttpCall call in new[] { found, missing, wrong }) await Done(call);
        Assert.Equal((200, "hello", "5"), (found.Status, Encoding.UTF8.GetString(found.Data), found.Header("Content-Length")));
        Assert.Equal((404, true), (missing.Status, wrong.IsConnectionError));
    }

    private static async Task Done(HttpCall call)
    {
        while (!call.IsDone) await Task.Delay(1);
    }

    /// <summary>Reads one request, sends the text and hangs up.</summary>
    private async Task<string> Answer(string text)
    {
        using TcpClient client = await _server.AcceptTcpClientAsync();
        NetworkStream stream = client.GetStream();
        // A request may arrive in pieces, so reading goes on until the body's word has come. Only
        // calls with that body can be answered this way.
        string asked = "";
        byte[] block = new byte[4096];
        while (!asked.EndsWith("question")) asked += Encoding.UTF8.GetString(block, 0, await stream.ReadAsync(block));
        await stream.WriteAsync(Encoding.UTF8.GetBytes(text));
        return asked;
    }
}
