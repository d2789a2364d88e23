using System.Numerics;

namespace Tillory.ContentBuilder.Tests;

public sealed class RigTests : IDisposable
{
    private readonly TempAssets _files = new();

    public RigTests() => _files.With("art/people/man.svg", PictureStepTests.Svg(100, 200,
        """<defs><g id="hook"><rect x="70" y="90" width="40" height="10" fill="#0000FF"/></g></defs><g id="body"><rect width="60" height="200" fill="#00FF00"/></g><g id="arm"><rect x="50" y="90" width="40" height="10" fill="#FF0000"/></g>""",
        "data-pivot=\"50 200\""));

    public void Dispose()
    {
        Assets.Close();
        _files.Dispose();
    }

    [Fact]
    public void A_figure_gets_the_axes_and_angles_of_the_game_and_whole_parts_in_their_places()
    {
        _files.With("art/people/man.rig.json", """
            { "art": "man.svg",
              "bones": [ {"name": "arm", "parent": "body", "at": [50, 95]}, {"name": "body", "at": [50, 180]} ],
              "slots": [ {"name": "body", "bone": "body"}, {"name": "hand", "bone": "arm", "picture": "arm"}, {"name": "extra", "bone": "arm", "picture": ""} ],
              "skins": { "default": {}, "pirate": {"arm": "hook"} },
              "mixes": { "default": 0.2, "wave stand": 0.5 },
              "animations": {
                "stand": { "duration": 1 },
                "wave": { "duration": 1,
                  "bones": { "arm": { "rotate": [[0, 0], [0.5, 90], [1, 360]], "move": [[0, 1, 2]] } },
                  "slots": { "hand": { "picture": [[0, "arm"], [0.5, ""]], "alpha": [[0, 1], [0.5, 0], [1, 1]] } },
                  "events": [[0.25, "hello"]] } } }
            """);
        Assert.Empty(_files.Build(new PictureStep()).Problems.Lines());
        Assets.Open(_files.Output);
        Assets.LoadBundle("people");
        FigureData man = Assets.Find<FigureData>("people/man")!;

        Assert.Equal([new FigureBone("body", -1, new Vector2(0, 20), new Vector2(0, 20)), new FigureBone("arm", 0, new Vector2(0, 85), new Vector2(0, 105))],
            man.Bones);
        Assert.Equal(["body 0 man.body", "hand 1 man.arm", "extra 1 "],
            man.Slots.Select(slot => $"{slot.Name} {slot.Bone} {(slot.Picture < 0 ? "" : man.Pictures[slot.Picture].Name)}"));
        Assert.Equal("man.hook", man.Pictures[man.FindSkin("pirate")!.Pictures[man.Slots[1].Picture]].Name);

        FigureAnimation wave = man.FindAnimation("wave")!;
        Assert.Equal((.5f, .2f), (man.MixBetween(wave, man.Animations[0]), man.MixBetween(man.Animations[0], wave)));
        Assert.Equal([0, -MathF.PI / 2, -MathF.Tau], wave.Bones[0].Values);
        Assert.Equal([1, -2], wave.Bones[1].Values);
        Assert.Equal((1, -1), (wave.Alphas[0].Slot, wave.Pictures[0].Pictures[1]));
        Assert.Equal([new FigureEvent(.25f, "hello")], wave.Events);

        // The hook reaches out of the picture and is not cut off there.
        Sprite hook = man.Pictures.Single(part => part.Name == "man.hook");
        Assert.Equal((new Rect(68, 98, 44, 14), new Vector2(50, 0)), (hook.Area, hook.Pivot));
    }

    [Fact]
    public void Clothes_come_in_other_colours()
    {
        const string Stops = """<stop offset="0" stop-color="#{0}"/><stop offset="1" stop-color="#{0}"/>""";
        _files.With("art/people/girl.svg", PictureStepTests.Svg(10, 10,
            $"""
            <defs><linearGradient id="dress">{string.Format(null, Stops, "FF0000")}</linearGradient>
            <linearGradient id="dress_blue" data-instead="dress">{string.Format(null, Stops, "0000FF")}</linearGradient></defs>
            <g id="body"><rect width="8" height="8" fill="url(#dress)"/></g>
            """)).With("art/people/girl.rig.json", """
            { "art": "girl.svg", "bones": [ {"name": "body", "at": [5, 5]} ], "slots": [ {"name": "body", "bone": "body"} ],
              "skins": { "default": {}, "blue": {"body": "body_blue"} }, "animations": {} }
            """);
        Assert.Empty(_files.Build(new PictureStep()).Problems.Lines());
        Assets.Open(_files.Output);
        Assets.LoadBundle("people");
        Assert.Equal([[255, 0, 0, 255], [0, 0, 255, 255]], Assets.Find<FigureData>("people/girl")!.Pictures.Select(static part => PictureStepTests.PixelAt(part, 4, 4)));
    }

    [Fact]
    public void Templates_name_only_what_the_figure_has()
    {
        _files.With("art/people/man.rig.json", """{ "art": "man.svg", "bones": [ {"name": "body", "at": [50, 180]} ], "slots": [], "skins": {"pirate": {}}, "animations": { "stand": { "duration": 1 } } }""")
            .With("bundles/street/Corner.xml", """
            <Object>
              <FigureView figure="people/man" animation="stnad" skin="pirat" loop="true"/>
              <Object name="Hat"><BoneFollower figure="#Man" bone="bodi"/></Object>
              <Object name="Man"><FigureView figure="people/man" animation="stand"/></Object>
            </Object>
            """);
        Assert.Equal(
        [
            "assets/bundles/street/Corner.xml(2): there is no animation \"stnad\"; did you mean \"stand\"?",
            "assets/bundles/street/Corner.xml(2): there is no skin \"pirat\"; did you mean \"pirate\"?",
            "assets/bundles/street/Corner.xml(3): there is no bone \"bodi\"; did you mean \"body\"?",
        ], _files.Build(new PictureStep(), new AuthoredStep(), new AuthoredCheckStep()).Problems.Lines());
    }

    [Fact]
    public void All_mistakes_of_a_rig_are_listed_with_their_lines()
    {
        _files.With("art/people/a.rig.json", "{ \"art\": \"men.svg\" }")
            .With("art/people/b.rig.json", "{\n\"art\": }")
            .With("art/people/b2.rig.json", "{ \"art\": \"man.svg\", \"slots\": [ {\"name\": \"body\", \"bone\": \"body\"} ] }")
            .With("art/people/c.rig.json", """
            { "art": "man.svg",
              "bones": [ {"name": "body", "at": [50, 180]}, {"name": "arm", "parent": "hand", "at": [50]},
                {"name": "hand", "parent": "arm", "at": [0, 0]}, {"name": "body", "at": [0, 0]} ],
              "slots": [ {"name": "body", "bone": "bdoy"},
                {"name": "arm", "bone": "arm", "pictre": "x"} ],
              "skins": {
                "pirate": {"arm": "hok"} },
              "animations": {
                "wave": { "duration": 1, "bones": {
                  "arm": { "rotate": [[0, 5], [0.5, 3], [0.2, 4], [1.5, 5]] },
                  "amr": { "rotate": [[0, 5]],
                     "scale": [[0, 1], [1, 1, 1]] },
                  "hand": { "move": [[0, 1, 1], [1, 1, 2]] } },
                "slots": { "arm": { "picture": [[0, "armm"]] } } } } }
            """);

        Assert.Equal(
        [
            "assets/art/people/a.rig.json(1): there is no picture \"men.svg\"; did you mean \"man.svg\"?",
            "assets/art/people/b.rig.json(2): Unexpected character encountered while parsing value: }. Path 'art', line 2, position 7.",
            "assets/art/people/b2.rig.json(1): there is no bone \"body\"",
            "assets/art/people/c.rig.json(2): here belong 2 numbers",
            "assets/art/people/c.rig.json(2): the bone \"arm\" hangs on itself through its parents",
            "assets/art/people/c.rig.json(3): there are two bones \"body\"",
            "assets/art/people/c.rig.json(4): there is no bone \"bdoy\"; did you mean \"body\"?",
            "assets/art/people/c.rig.json(5): there is no field \"pictre\"; did you mean \"picture\"?",
            "assets/art/people/c.rig.json(7): there is no group in man.svg with the id \"hok\"; did you mean \"hook\"?",
            "assets/art/people/c.rig.json(10): the time 0.2 comes after 0.5",
            "assets/art/people/c.rig.json(10): the time 1.5 lies outside the animation, which lasts 1",
            "assets/art/people/c.rig.json(11): there is no bone \"amr\"; did you mean \"arm\"?",
            "assets/art/people/c.rig.json(12): here belong 2 numbers",
            "assets/art/people/c.rig.json(13): warning: the end differs from the beginning; say \"openEnd\": true if that is meant",
            "assets/art/people/c.rig.json(14): there is no group in man.svg with the id \"armm\"; did you mean \"arm\"?",
        ], _files.Build(new PictureStep()).Problems.Lines());
    }
}
