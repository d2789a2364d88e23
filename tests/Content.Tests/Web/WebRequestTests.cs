using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using HttpMethod = QN.Web.HttpMethod;

namespace Tillory.Tests.Web;

public class WebRequestTests : ServerTest
{
    [Fact]
    public void Every_kind_of_answer_reaches_the_handler_in_a_later_frame()
    {
        Serve("a/hello.txt", "grüß dich");
        Server.Break("broken", new Fault.Status(500));
        Server.Break("a/cut", new Fault.Cut(3));
        Serve("a/cut", "0123456789");
        Server.Break("a/stalled", new Fault.Stall());
        Serve("a/stalled", "x");

        WebResponse good = Ask("a/hello.txt");
        Assert.Equal((true, 200L, "grüß dich", null), (good.IsSuccess, good.StatusCode, good.DataAsText, good.Error));
        WebResponse known = Ask("a/hello.txt", settings => settings.AddIfNoneMatch(good.ETag));
        Assert.Equal((true, true, 304L, 0), (known.IsSuccess, known.IsNotModified, known.StatusCode, known.Data.Length));
        WebResponse missing = Ask("nothing");
        Assert.Equal((false, true, false), (missing.IsSuccess, missing.IsNotFound, missing.IsTimeOut));
        WebResponse broken = Ask("broken");
        Assert.Equal((false, 500L, false), (broken.IsSuccess, broken.StatusCode, broken.IsTimeOut));
        Assert.NotEmpty(broken.Error!);
        WebResponse cut = Ask("a/cut");
        Assert.Equal((false, 0L, true, 0), (cut.IsSuccess, cut.StatusCode, cut.IsTimeOut, cut.Data.Length));
        WebResponse stalled = Ask("a/stalled", static settings => settings with { Timeout = TimeSpan.FromSeconds(1.9) });
        Assert.Equal((false, 0L, true, "Request timeout"), (stalled.IsSuccess, stalled.StatusCode, stalled.IsTimeOut, stalled.Error));
        WebResponse nobody = Send("http://127.0.0.1:1/x", HttpMethod.Get, null);
        Assert.True(nobody.IsTimeOut);
        Assert.StartsWith("Cannot connect", nobody.Error);
        Assert.Equal("Mode: '', Url: '', IsSuccess: False, IsTimeOut: False, StatusCode: -1, Error: ''", WebResponse.Invalid.ToString());
    }

    [Fact]
    public void Bodies_and_headers_arrive_as_given_and_a_refused_header_tells_no_secret()
    {
        Send(Server.Address + "/form", HttpMethod.Post, static settings => settings
            .SetFormBody([new("name", "a b&c"), new("x", "ü")])
            .AddHeader("X-Order", "unquoted tag")
            .AddHeader("X-Name", "ü")
            .AddBearerAuthorization("key of a player\r\nX-Evil: 1"));
        Send(Server.Address + "/json", HttpMethod.Get, static settings => settings.SetJsonBody("{\"a\":1}").AddIfNoneMatch("plain"));

        Answer form = Server.Answers.First(), json = Server.Answers.Last();
        Assert.Equal(("POST", "name=a+b%26c&x=%C3%BC", "application/x-www-form-urlencoded", "unquoted tag"),
            (form.Method, Encoding.UTF8.GetString(form.RequestBody), form.RequestHeaders["Content-Type"], form.RequestHeaders["X-Order"]));
        Assert.False(form.RequestHeaders.ContainsKey("Authorization"));
        Assert.Equal(("GET", "{\"a\":1}", "7", "plain"),
            (json.Method, Encoding.UTF8.GetString(json.RequestBody), json.RequestHeaders["Content-Length"], json.RequestHeaders["If-None-Match"]));
        Assert.False(json.RequestHeaders.ContainsKey("Expect"));
        Assert.Contains(Log.Records, record => record.Text.Contains("'Authorization' => '***'"));
        Assert.DoesNotContain(Log.Records, record => record.Text.Contains("key of a player"));
        Assert.Throws<ArgumentException>(() => default(WebRequestSettings).AddIfNoneMatch("a").AddIfNoneMatch("b"));
    }

    [Theory]
    [InlineData("GET", 3)]
    [InlineData("POST", 0)]
    public void A_server_that_falls_silent_is_given_up(string method, int afterBytes)
    {
        Serve("slow", "0123456789");
        Server.Break("slow", new Fault.Stall(afterBytes));
        var exchange = new HttpExchange(new System.Net.Http.HttpMethod(method), Server.Address + "/slow")
        {
            LongestSilence = TimeSpan.FromMilliseconds(50),
            Body = method == "POST" ? [1] : null,
        };
        exchange.Send();
        StepUntil(() => exchange.IsDone);
        Assert.Equal((HttpOutcome.ConnectionError, "Request timeout"), (exchange.Outcome, exchange.Error));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_answer_fills_the_memory_or_the_disk(bool isSaved)
    {
        Server.Break("endless", new Fault.Instead(new byte[33 << 20]));
        var exchange = new HttpExchange(System.Net.Http.HttpMethod.Get, Server.Address + "/endless") { SaveTo = isSaved ? Served["kept"] : null };
        exchange.Send();
        StepUntil(() => exchange.IsDone);
        Assert.Equal((HttpOutcome.DataError, 0), (exchange.Outcome, exchange.Bytes.Length));
        Assert.Empty(Directory.GetFiles(Served.Path));
    }

    /// <summary>What a request brings along was meant for one server.</summary>
    /// <param name="arrives">What the other address is asked. Null when it is not.</param>
    [Theory]
    [InlineData("GET", 302, "/there", "GET ")]
    [InlineData("GET", 307, "http://localhost:PORT/there", "GET ")]
    [InlineData("GET", 307, "file:///etc/hostname", null)]
    [InlineData("GET", 307, "/here", null)]
    [InlineData("POST", 301, "there?x=1", "POST a key")]
    [InlineData("POST", 307, "http://localhost:PORT/there", null)]
    // The first address has taken what was sent.
    [InlineData("POST", 303, "/there", "GET ")]
    [InlineData("POST", 303, "http://localhost:PORT/there", null)]
    public void A_redirect_is_followed_where_the_request_may_go(string method, int code, string to, string? arrives)
    {
        Serve("there", "found");
        Server.Break("here", new Fault.Redirect(to.Replace("PORT", $"{new Uri(Server.Address).Port}", StringComparison.Ordinal), code));
        var exchange = new HttpExchange(new System.Net.Http.HttpMethod(method), Server.Address + "/here")
        {
            Body = method == "POST" ? "a key"u8.ToArray() : null,
        };
        exchange.Send();
        StepUntil(() => exchange.IsDone);
        Assert.Equal(arrives == null ? (HttpOutcome.DataError, "") : (HttpOutcome.Success, "found"), (exchange.Outcome, exchange.Text));
        Answer? answer = Server.Answers.FirstOrDefault(static answer => answer.Path == "there");
        Assert.Equal(arrives, answer == null ? null : $"{answer.Method} {Encoding.UTF8.GetString(answer.RequestBody)}");
    }

    [Fact]
    public async Task A_pinned_key_decides_alone_which_server_is_trusted()
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        using X509Certificate2 certificate = request.CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        await using LocalServer server = await LocalServer.Start(Served.Path, certificate: certificate);
        Serve("x", "1");
        string right = Convert.ToHexString(certificate.GetPublicKey()), wrong = right.Replace('A', 'B');

        Assert.Equal([true, false, false],
            new[] { right, wrong, "" }.Select(pinned => Send(server.Address + "/x", HttpMethod.Get,
                settings => settings with { CustomSslPublicKey = pinned }).IsSuccess));
    }

    [Fact]
    public void A_handler_that_throws_holds_nobody_up()
    {
        Serve("x", "1");
        Requests.Get(Server.Address + "/x", _ => throw new InvalidOperationException("handler"));
        Assert.True(Ask("x").IsSuccess);
        StepUntil(() => Log.Exceptions.Any(exception => exception.Message == "handler"));
    }

    private WebResponse Ask(string path, Func<WebRequestSettings, WebRequestSettings>? settings = null) =>
        Send($"{Server.Address}/{path}", HttpMethod.Get, settings);

    private WebResponse Send(string url, HttpMethod method, Func<WebRequestSettings, WebRequestSettings>? settings)
    {
        WebResponse? response = null;
        Requests.GetImplementation().Send(url, method, answer => response = answer, settings);
        Assert.Null(response);
        StepUntil(() => response != null);
        return response!.Value;
    }
}
