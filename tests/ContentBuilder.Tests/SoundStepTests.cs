using Tillory.ContentBuilder.Sound;

namespace Tillory.ContentBuilder.Tests;

public sealed class SoundStepTests : IDisposable
{
    private const string Marimba = """{ "layers": [ { "wave": "sine", "level": "0:0 0.01:1 0.3:0" } ] }""";

    private readonly TempAssets _files = new TempAssets().With("sounds/instruments/marimba.json", Marimba);

    public void Dispose() => _files.Dispose();

    [Fact]
    public void A_folder_of_recipes_becomes_a_bundle_of_sounds_that_is_the_same_every_time()
    {
        _files.With("sounds/sound_a/ding.json", """{ "layers": [ { "play": "marimba", "notes": "A4" } ] }""")
            .With("sounds/sound_a/step.json", """{ "takes": 2, "layers": [ { "wave": "white", "length": 0.1 } ] }""")
            .With("sounds/sound_a/hum.json",
                """{ "tempo": 120, "loop": 2, "tracks": { "m": { "play": "marimba" } }, "sections": { "A": { "chords": "C | F", "m": "1 3 5 8" } }, "arrangement": "A" }""");
        Assert.Empty(_files.Build(new SoundStep()).Problems.Lines());
        using BundleFile first = _files.Open("sound_a");
        Assert.Equal(["ding", "hum", "step_1", "step_2"], first.Entries.Select(entry => entry.Name));

        Assert.NotEqual(first.Read(first.Entries[2]), first.Read(first.Entries[3]));

        using var again = new TempAssets();
        foreach (string file in Directory.EnumerateFiles(_files.Assets, "*", SearchOption.AllDirectories))
            again.With(Path.GetRelativePath(_files.Assets, file), File.ReadAllText(file));
        again.Build(new SoundStep());
        using BundleFile second = again.Open("sound_a");
        Assert.Equal(first.Hash, second.Hash);

        Bundle bundle = Engine.Assets.LoadFile(Path.Combine(_files.Output, "sound_a.bundle"))!;
        SoundClip hum = bundle.Load<SoundClip>("hum")!;
        Assert.Equal((4, 2, 2 * 4 * 44100), (hum.Length, hum.LoopFrom, hum.Open(whole: true).Read(0, int.MaxValue).Length));
        bundle.Unload(false);
    }

    [Fact]
    public void Every_broken_recipe_is_named_with_its_line_and_the_nearest_right_word()
    {
        _files.With("sounds/instruments/bell.json", "{ \"layers\": [\n{ \"wave\": \"sign\" } ] }")
            .With("sounds/sound_a/a.json", "{\n\"layers\": [ { \"play\": \"marimbo\" } ] }")
            .With("sounds/sound_a/b.json", "{ \"layers\": [\n\n{ \"play\": \"marimba\", \"lenght\": 2 } ] }")
            .With("sounds/sound_a/c.json", "{ \"layers\": [ { \"play\": \"bell\" } ] }")
            .With("sounds/sound_b/d.json", "{ \"layers\": \n[}")
            .With("sounds/sound_b/e.json", """{ "loudness": 18, "layers": [ { "play": "marimba" } ] }""")
            .With("sounds/sound_b/good.json", """{ "layers": [ { "play": "marimba" } ] }""");

        Assert.Collection(_files.Build(new SoundStep()).Problems.Lines(),
            line => Assert.Equal("assets/sounds/instruments/bell.json(2): there is no wave \"sign\"; did you mean \"sine\"?", line),
            line => Assert.Equal("assets/sounds/sound_a/a.json(2): there is no instrument \"marimbo\"; did you mean \"marimba\"?", line),
            line => Assert.Equal("assets/sounds/sound_a/b.json(3): \"lenght\" means nothing here; did you mean \"length\"?", line),
            line => Assert.StartsWith("assets/sounds/sound_b/d.json(2): this is not JSON", line),
            line => Assert.Equal("assets/sounds/sound_b/e.json(1): \"loudness\" must be at most 0", line));
    }
}
