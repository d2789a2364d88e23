/*
 * Builds small made-up asset folders and compares the reported problems, letter for letter, with
 * what an author should read. A test adds files to the shared TempAssets, runs Build with Steps,
 * and then looks at Problems, at Written or at the result as the running engine loads it. The XML
 * uses sample classes of this namespace, such as Window and Gate, beside the game's own, such as
 * TrashPlace. xUnit makes a new instance for each case, so the files that one case adds do not
 * reach the next.
 */
namespace Tillory.ContentBuilder.Tests.Authoring;

public sealed class AuthoredStepTests : IDisposable
{
    /// <summary>
    /// SampleAssets brings the bundle "ui". Without it, addresses such as "ui/panel" and "ui/cow"
    /// in the cases would point to nothing, and each case would fail with a message about a missing
    /// asset.
    /// </summary>
    private static readonly IBuildStep[] Steps = [new SampleAssets(), new ResourceTextStep(), new AuthoredStep(), new AuthoredCheckStep()];

    /// <summary>
    /// The text is known as Farm.Title, from its group and its own name, and the cases for title
    /// and caption misspell it. Row has a Window at its root and a child called "Text", which a
    /// &lt;Part&gt; can name and the last test finds again in the loaded scene.
    /// </summary>
    private readonly TempAssets _files = new TempAssets()
        .With("texts/English/common.xml", "<root><group name='Farm'><text name='Title' text='The farm'/></group></root>")
        .With("bundles/parts/Row.xml", "<Object><Window/><Object name='Text'/></Object>");

    public void Dispose() => _files.Dispose();

    /// <summary>
    /// A hint comes only when a known name is close: "ui/pannel" gets one, "ui/non-existent" none.
    /// It gives what the author has to type, not what was looked up. For title='Farm.Titel' that is
    /// the full "Farm.Title", but caption puts its value into the pattern "Farm.{0}", so
    /// caption='Titel' looks for "Farm.Titel" and is told just "Title".
    /// </summary>
    [Theory]
    [InlineData("<Windo/>", "there is no component \"Windo\"; did you mean \"Window\"?")]
    [InlineData("<Window startAnimation='ScaleUp'/>", "Window has no field \"startAnimation\"; did you mean \"startAnim\"?")]
    [InlineData("<Window startAnim='ScaleUpp'/>", "the field \"startAnim\" takes one of the names of WindowAnim, not \"ScaleUpp\"; did you mean \"ScaleUp\"?")]
    [InlineData("<Window speed='fast'/>", "the field \"speed\" takes a number, not \"fast\"")]
    [InlineData("<Window steps='1 2.5'/>", "the field \"steps\" takes a whole number, not \"2.5\"")]
    [InlineData("<Window tint='red'/>", "the field \"tint\" takes a colour like FFCC00 or FFCC0080, not \"red\"")]
    [InlineData("<Window path='1:0 0:1'/>", "the field \"path\" takes a curve like 0:0 0.3:1.2 1:1, not \"1:0 0:1\"")]
    [InlineData("<Window speed='-1'/>", "Speed must not be negative")]
    [InlineData("<Window icon='ui/pannel'/>", "there is no Sprite \"ui/pannel\"; did you mean \"ui/panel\"?")]
    [InlineData("<Window icon='ui/cow'/>", "\"ui/cow\" is no Sprite but a FigureData")]
    [InlineData("<Window row='parts/Rows'/>", "there is no Template \"parts/Rows\"; did you mean \"parts/Row\"?")]
    [InlineData("<Window title='Farm.Titel'/>", "there is no text \"Farm.Titel\"; did you mean \"Farm.Title\"?")]
    [InlineData("<Window caption='Titel'/>", "there is no text \"Farm.Titel\"; did you mean \"Title\"?")]
    [InlineData("<Window cow='ui/cow' moves='sleep chow'/>", "there is no animation \"chow\"; did you mean \"chew\"?")]
    [InlineData("<Window sound='mooo'/>", "there is no SoundClip \"mooo\"; did you mean \"moo\"?")]
    [InlineData("<Window panel='#Pannel'/><Object name='Panel'/>", "there is no object \"Pannel\"; did you mean \"Panel\"?")]
    [InlineData("<Window panel='#A'/><Object name='A'/><Object name='A'/>", "there are 2 objects \"A\": say which, as in \"#Parent/A\"")]
    [InlineData("<Window next='#A'/><Object name='A'/>", "the object \"A\" has no Window")]
    [InlineData("<Window><next speed='1'/></Window>", "the field \"next\" takes a Window, which cannot stand here")]
    [InlineData("<Twin/>", "several classes are called Twin; write Tillory.ContentBuilder.Tests.Authoring.Window.Twin or Tillory.ContentBuilder.Tests.Authoring.Door.Twin")]
    [InlineData("<Door/>", "Door needs the field \"window\"")]
    [InlineData("<Gate posts='1'/>", "the field \"posts\" of Gate must have a length of 2, not 1")]
    [InlineData("<Gate rails='1 2 3 4'/>", "the field \"rails\" of Gate must have a length of at most 3, not 4")]
    [InlineData("<Gate sign=''/>", "the field \"sign\" of Gate must not be empty")]
    [InlineData("<Fence/>", "the field \"boards\" of Fence must have a length of at least 1, not 0")]
    [InlineData("<Fence boards='ui/panel,,ui/panel'/>", "the field \"boards\" of Fence has nothing at place 2")]
    [InlineData("<Gate opens='None'/>", "the field \"opens\" of Gate must not be None")]
    [InlineData("<Gate isShut='false'/>", "the field \"isShut\" of Gate must be true")]
    [InlineData("<Window><pages><Pages/></pages></Window>", "there is no Page \"Pages\"; did you mean \"Page\"?")]
    [InlineData("<Window><pages><Page text='a' line='2'/></pages></Window>", "Page has no field \"line\"; did you mean \"lines\"?")]
    [InlineData("<Window><pages><Cover picture='ui/non-existent'/></pages></Window>", "there is no Sprite \"ui/non-existent\"")]
    [InlineData("<Object layuot='fill'/>", "Object has no field \"layuot\"; did you mean \"layout\"?")]
    [InlineData("<Object layout='lefft'/>", "the field \"layout\" takes words like \"left top\" or \"fill\", not \"lefft\"")]
    [InlineData("<Use template='parts/Row'><Part name='Txt'/></Use>", "there is no object \"Txt\"; did you mean \"Text\"?")]
    [InlineData("<Part name='Text'/>", "a <Part> changes an object of another template: it belongs into a <Use>")]
    [InlineData("<Use template='windows/Pause'/>", "the template \"windows/Pause\" uses itself")]
    [InlineData("<Use/>", "<Use> needs a template")]
    public void A_fault_stops_the_build_with_its_place_and_the_right_name(string text, string fault)
    {
        _files.With("bundles/windows/Pause.xml", $"<Object>\n{text}\n</Object>");
        ContentBuild build = _files.Build(Steps);
        // The expected list has one entry, so a case also fails when a single mistake draws a
        // second message after it.
        Assert.Equal([$"assets/bundles/windows/Pause.xml(2): {fault}"], build.Problems.Lines());
        // One error keeps back the whole run, even the bundle "ui", which has no fault here.
        Assert.Empty(build.Written);
    }

    [Fact]
    public void All_faults_of_a_run_are_told_once_each_in_its_own_file()
    {
        // A.xml and Garden.xml are right in themselves and only use faulty things: templates with
        // a fault, one that cannot be read, and the sprite "ui/torn", which SampleAssets adds as
        // faulty. They must stay silent, or an author would search in the wrong file.
        _files.With("bundles/windows/A.xml", "<Object>\n<Use template='windows/B'/>\n<Use template='parts/Broken'/>\n<Window row='windows/B' icon='ui/torn'/></Object>")
            .With("bundles/windows/B.xml", "<Object><Window speed='x'/></Object>")
            .With("bundles/parts/Broken.xml", "<Object>")
            .With("bundles/parts/C.xml", "<Use template='windows/D'/>")
            .With("bundles/windows/D.xml", "<Use template='parts/C'/>")
            .With("bundles/parts/Empty.xml", "<Shelf/>")
            .With("bundles/parts/Fence.xml", "<Object><Fence/></Object>")
            .With("bundles/parts/Garden.xml", "<Use template='parts/Fence'/>")
            .With("bundles/parts/Other.xml", "<Shelv/>");
        // The lines come in the order of their paths, not in that of the calls above. C and D use
        // each other, and both are told, because each of them comes back to itself.
        Assert.Equal([
            "assets/bundles/parts/Broken.xml(1): Unexpected end of file has occurred. The following elements are not closed: Object. Line 1, position 9.",
            "assets/bundles/parts/C.xml(1): the template \"parts/C\" uses itself",
            "assets/bundles/parts/Empty.xml(1): A shelf needs pages",
            "assets/bundles/parts/Fence.xml(1): the field \"boards\" of Fence must have a length of at least 1, not 0",
            "assets/bundles/parts/Other.xml(1): there is no data asset \"Shelv\"; did you mean \"Shelf\"?",
            "assets/bundles/windows/B.xml(1): the field \"speed\" takes a number, not \"x\"",
            "assets/bundles/windows/D.xml(1): the template \"windows/D\" uses itself"], _files.Build(Steps).Problems.Lines());
    }

    [Fact]
    public void A_file_that_cannot_be_read_comes_first_and_nobody_misses_what_it_says()
    {
        // The missing quote after 'Start makes menu.xml unreadable, so the build cannot know that
        // it holds a text "Start". The Window that names this text must not be blamed for it; its
        // speed is a fault of its own and is still told.
        _files.With("texts/English/menu.xml", "<root><text name='Start text='Play'/></root>")
            .With("bundles/windows/A.xml", "<Object><Window title='Start' speed='x'/></Object>");
        // Assert.Collection wants exactly as many lines as it has checks, so a complaint about the
        // title would make a third line and fail.
        Assert.Collection(_files.Build([new ConfigStep(), .. Steps]).Problems.Lines(),
            static line => Assert.StartsWith("assets/texts/English/menu.xml(1): ", line),
            static line => Assert.Equal("assets/bundles/windows/A.xml(1): the field \"speed\" takes a number, not \"x\"", line));
    }

    /// <summary>
    /// A case without messages expects a build without problems, since faults is then empty. The
    /// TrashPlace cases show a rule of both or neither: with only a collider it lacks its stops,
    /// with only stops it lacks a collider, and with neither it passes.
    /// </summary>
    [Theory]
    [InlineData("<Object><Gate picture=''/></Object>", "the field \"picture\" of Gate must be set")]
    [InlineData("<Use template='parts/Yard'/>", "the field \"picture\" of Gate in \"Entrance\" must be set")]
    [InlineData("<Use template='parts/Yard'><Part name='Entrance'><Gate picture='ui/panel'/></Part></Use>")]
    [InlineData("<Use template='parts/Bin'/>", "TrashPlace in \"Lid\" needs \"farmerStops\", the cells from which the farmer uses it")]
    [InlineData("<Use template='parts/Bin'><Part name='Lid'><TrashPlace farmerStops='#Island'/></Part></Use>",
        "TrashPlace in \"Lid\" has \"farmerStops\" to which no way leads: another cell needs one of them among its \"neighbours\"")]
    [InlineData("<Use template='parts/Bin'><Part name='Lid'><TrashPlace farmerStops='#Ilsand'/></Part></Use>",
        "there is no object \"Ilsand\"; did you mean \"Island\"?")]
    [InlineData("<Use template='parts/Bin'><Part name='Lid'><TrashPlace farmerStops='#Island #Door'/></Part></Use>")]
    [InlineData("<Object><TrashPlace farmerStops='#Door'/></Object>", "TrashPlace needs a collider, such as a BoxCollider, or nobody can tap it")]
    [InlineData("<Object><TrashPlace/></Object>")]
    public void A_template_may_leave_open_what_a_scene_must_add(string text, params string[] faults)
    {
        // The templates leave fields open, and no message may name their own files for that. In
        // the scene, Island names Door as its neighbour but no cell names Island, so a way leads
        // to Door only. That is why '#Island' alone is a fault and '#Island #Door' is none: one
        // stop that can be reached is enough.
        _files.With("bundles/parts/Gate.xml", "<Object><Gate picture=''/></Object>")
            .With("bundles/parts/Yard.xml", "<Object><Use template='parts/Gate' name='Entrance'/></Object>")
            .With("bundles/parts/Bin.xml", "<Object><Object name='Lid'><TrashPlace/><BoxCollider/></Object></Object>")
            .With("bundles/windows/Town.xml", $"<Scene><Object name='Island'><FarmAStarCell neighbours='#Door'/></Object><Object name='Door'><FarmAStarCell/></Object>\n{text}</Scene>");
        Assert.Equal(faults.Select(static fault => $"assets/bundles/windows/Town.xml(2): {fault}"), _files.Build(Steps).Problems.Lines());
    }

    [Fact]
    public void The_game_loads_what_was_built_with_all_the_bundles_that_it_needs()
    {
        // One file for each way by which the game gets at its content: a template within a scene,
        // a config as plain text, and a template and a data asset among the resources. Twin is
        // written with its full name because two classes share the short one.
        _files.With("bundles/windows/Pause.xml", "<Object><Window icon='ui/panel' title='Farm.Title'/><Use template='parts/Row'/></Object>")
            .With("bundles/windows/Main/Town.xml", "<Scene><Use template='windows/Pause'/></Scene>")
            .With("resources/Configs/Main.xml", "<root/>")
            .With("resources/Ads/Window.xml", "<Object><Window speed='3'/><Tillory.ContentBuilder.Tests.Authoring.Door.Twin/></Object>")
            .With("resources/Ads/Shelf.xml", "<Shelf><pages><Page text='a'/></pages></Shelf>");
        Assert.Empty(_files.Build(Steps).Problems.Lines());
        // Nothing changed since the build one line above, so the second run finds nothing to
        // write.
        Assert.Empty(_files.Build(Steps).Written);

        // World, Assets and Scenes are static, so what is started here lasts beyond this method
        // until World.Quit ends it.
        World.Start();
        Assets.Open(_files.Output);
        // Pause takes its icon from "ui" and a template from "parts". The text Farm.Title adds no
        // third bundle.
        Assert.Equal(["parts", "ui"], Assets.LoadBundle("windows")!.Dependencies);
        Scenes.Load("Main/Town");
        World.Step(0);
        Window window = Scenes.Find<Window>()!;
        // Row has a Window too, but Find must give the outer one. Its node's first child is the
        // root of Row, and the first child of that is "Text".
        Assert.Equal(("ui/panel", "Text"), (window.Icon!.Address, window.Node.Children[0].Children[0].Name));
        // A Speed of 3 can only come from the XML, as the default is 1.
        Assert.Equal(3, Assets.Resource<Template>("Ads/Window")!.Model.Get<Window>()!.Speed);
        Assert.Equal("a", Assets.Resource<Shelf>("Ads/Shelf")!.Pages[0].Text);
        Assert.Equal("<root/>", Assets.Resource<TextAsset>("Configs/Main")!.Text);
        World.Quit();
    }
}
