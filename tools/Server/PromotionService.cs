using System.Text.Json;

namespace Tillory.Server;

/// <summary>
/// Shows how another game is offered in this one. There is none yet, so it is an example that says so, with a page of its own. Its pictures are
/// built from assets/served.
/// </summary>
public sealed class PromotionService : IService
{
    private const string Page = "example-game";

    private const string PageText = """
        <!doctype html><html lang="en"><meta charset="utf-8"><title>An example</title>
        <body style="font:22px sans-serif;text-align:center;margin:15vh 10vw;color:#4A2F1D;background:#FFF1D6">
        <h1>This is only an example</h1><p>Here players would find another game. Go back to your farm: a gift waits for you in the menu.</p>
        """;

    public Reply? Answer(Request request)
    {
        if (request.Path == Page) return Reply.Of(PageText) with { ContentType = "text/html" };
        if (!request.Path.EndsWith("/cross_promo/crosspromoconfig.json", StringComparison.Ordinal)) return null;
        return Reply.Json(new { Promos = new[] { Describe($"http://{request.Headers.GetValueOrDefault("Host")}/{Page}") } });
    }

    private static object Describe(string page) => new
    {
        PromoId = "example",
        PromoProject = "Example",
        AppsFlyerUrl = page,
        Reward = JsonSerializer.Serialize(new { Soft = 100, Boosters = new[] { new { Name = "Shield", Count = 1 } } }),
        MinLevel = 0,
        Duration = "3.00:00:00",
        TimeoutToNextPromo = "12:00:00",
        Platforms = new[] { "LinuxPlayer", "WindowsPlayer", "OSXPlayer" },
    };
}
