using System.Numerics;

namespace Tillory.Tests.Tutorial;

/// <summary>The dark with its lights, over a scene in which everything can be tapped.</summary>
public sealed class SpotlightTests : WorldTest
{
    private readonly List<string> _story = [];
    private readonly HoleScreen _screen;

    public SpotlightTests()
    {
        Screen.SetSize(2000, 1000);
        new Node("Camera").Add(new Camera { Size = 500 });
        new Node("Game").Add(new BoxCollider { Size = new Vector2(5000) }).Node.Add(new Tapped(_story));
        _screen = CreateScreen();
        _screen.EnableCameraSizeMultiplier = false;
        _screen.OnTap.Subscribe(this, _ => _story.Add("dark"));
        _screen.OnHoleTap.Subscribe(this, info => _story.Add($"light {info}"));
        Step();
    }

    // A light around 0 0, and a small one in it that keeps its taps.
    [Theory]
    [InlineData(0, "light game, game")]
    [InlineData(59.9f, "light game, game")]
    [InlineData(30, "light game, light kept, game")]
    [InlineData(60.1f, "dark")]
    [InlineData(-200, "light kept, dark")]
    [InlineData(0, "dark", true)]
    public void A_tap_reaches_the_game_where_there_is_light(float x, string expected, bool interceptTaps = false)
    {
        _screen.ShowHole(static () => default, 60, false, "game");
        _screen.ShowHole(static () => new Vector2(35, 0), 10, true, "kept");
        _screen.ShowHole(static () => new Vector2(-200, 0), 10, true, "kept");
        _screen.InterceptTaps = interceptTaps;
        Frame();
        Tap(x);
        Assert.Equal(expected, string.Join(", ", _story));
    }

    [Fact]
    public void It_is_dark_while_there_are_lights_unless_somebody_else_decides()
    {
        AssertDark(false);
        _screen.ShowHole(new Vector2(100, 0), 10, false);
        AssertDark(true);
        _screen.OverrideActive = false;
        AssertDark(false);
        _screen.OverrideActive = true;
        _screen.HideHole(0);
        AssertDark(true);
        _screen.OverrideActive = null;
        AssertDark(false);

        int[] numbers = [.. Enumerable.Range(0, 7).Select(_ => _screen.ShowHole(static () => default, 10, false, null))];
        Assert.Equal([0, 1, 2, 3, 4, 5, -1], numbers);
        _screen.HideHole(-1);
        Assert.Equal(["HoleScreen is at its full capacity", "Invalid hole index '-1'"], Log.Records.Select(static record => record.Text));
        _screen.HideHole(3);
        Assert.Equal(3, _screen.ShowHole(static () => default, 10, false, null));
    }

    [Fact]
    public void Another_scene_is_not_dark_but_one_that_joins_changes_nothing()
    {
        _screen.ShowHole(new Vector2(100, 0), 10, false);
        _screen.CurAlpha = .8f;
        _screen.InterceptTaps = true;
        Scenes.Load("Joins", SceneMode.Additive);
        AssertDark(true);
        Assert.Equal((.8f, true), (_screen.CurAlpha, _screen.InterceptTaps));
        Scenes.Load("Replaces");
        Step();
        Assert.Equal((.5f, false, false), (_screen.CurAlpha, _screen.InterceptTaps, _screen.IsActive));

        CreateScreen();
        Step();
        Assert.Equal([_screen], Scenes.FindAll<HoleScreen>(inactiveToo: true));
    }

    /// <summary>Adds up what is drawn: every place is darkened once, however lights overlap.</summary>
    [Theory]
    [InlineData("0 0 100")]
    [InlineData("0 0 100, 120 0 60")]
    [InlineData("0 0 100, 120 0 60, -300 200 50, -300 200 50, 20 0 30, 480 480 90")]
    public void What_is_not_lit_is_darkened_once(string places)
    {
        Vector3[] lights = [.. places.Split(", ")
            .Select(static place => place.Split(' '))
            .Select(static place => new Vector3(float.Parse(place[0]), float.Parse(place[1]), float.Parse(place[2])))];
        foreach (Vector3 light in lights) _screen.ShowHole(new Vector2(light.X, light.Y), light.Z, false);
        _screen.CurAlpha = 1;
        DrawList list = Frame();
        for (float x = -493.3f; x < 500; x += 61.7f)
            for (float y = -491.1f; y < 500; y += 53.3f)
            {
                var point = new Vector2(x, y);
                float fromRim = lights.Min(light => Vector2.Distance(point, new Vector2(light.X, light.Y)) / light.Z);
                float darkness = Darkness(list, point);
                if (fromRim > 1) Assert.Equal(1, darkness, .01f);
                else if (fromRim < .87f) Assert.Equal(0, darkness, .01f);
                else Assert.InRange(darkness, 0, 1);
            }
    }

    private static HoleScreen CreateScreen()
    {
        var root = new Node("HoleScreen") { Active = false };
        root.Add(new Canvas { Layer = SortingLayer.UI });
        var dark = new Node("Dark", root);
        HoleScreenGraphic graphic = dark.Add<HoleScreenGraphic>();
        dark.Rect!.AnchorMin = Vector2.Zero;
        dark.Rect.AnchorMax = Vector2.One;
        dark.Rect.SizeDelta = Vector2.Zero;
        HoleScreen screen = root.Add(new HoleScreen { HoleScreenGraphic = graphic });
        root.Active = true;
        return screen;
    }

    private static float Darkness(DrawList list, Vector2 point)
    {
        float sum = 0;
        for (int i = 0; i < list.IndexCount; i += 3)
        {
            Vertex a = list.Vertices[list.Indices[i]], b = list.Vertices[list.Indices[i + 1]], c = list.Vertices[list.Indices[i + 2]];
            float whole = Cross(b.Position - a.Position, c.Position - a.Position);
            float shareA = Cross(b.Position - point, c.Position - point) / whole, shareB = Cross(c.Position - point, a.Position - point) / whole,
                shareC = 1 - shareA - shareB;
            if (shareA >= 0 && shareB >= 0 && shareC >= 0) sum += (shareA * (a.Color >> 24) + shareB * (b.Color >> 24) + shareC * (c.Color >> 24)) / 255;
        }
        return sum;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private void AssertDark(bool expected)
    {
        _story.Clear();
        Frame();
        Tap(0);
        Assert.Equal(expected ? "dark" : "game", string.Join(", ", _story));
    }

    private static DrawList Frame()
    {
        Step();
        var list = new DrawList();
        World.Draw(list);
        return list;
    }

    private static void Tap(float x)
    {
        var point = new Vector2(1000 + x, 500);
        Pointer.Add(new PointerEvent(PointerAction.Press, point));
        Step();
        Pointer.Add(new PointerEvent(PointerAction.Release, point));
        Step();
    }

    private sealed class Tapped(List<string> story) : Component, IClicked
    {
        public void OnClicked(Touch touch) => story.Add("game");
    }
}
