/*
 * Builds templates with a Film, here called plays, and the VideoClip assets that name them, and
 * compares the messages about their timing, cues and names. Both theories write their files, run
 * the same three steps and expect the exact list of problems. SampleAssets supplies the figure
 * "ui/cow" with its animations "chew" and "sleep", on which the cases for cues rest.
 */
namespace Tillory.ContentBuilder.Tests.Authoring;

public sealed class FilmRuleTests : IDisposable
{
    private static readonly IBuildStep[] Steps = [new SampleAssets(), new AuthoredStep(), new AuthoredCheckStep()];

    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    /// <summary>
    /// The end of a film no longer belongs to it: with a length of 4, a sound at second 4 is
    /// already too late. The curve 0:1 5:2 has its last point at second 5 and so outlasts the same
    /// film.
    /// </summary>
    [Theory]
    [InlineData("<Film/>", "a film needs a length in seconds")]
    [InlineData("<Film length='4'><sounds><FilmSound at='4' clip='ui/moo'/></sounds></Film>", "a sound begins when the film is over")]
    [InlineData("<Film length='4'/><Object name='Cow'><FilmPart x='0:1 5:2'/></Object>", "\"Cow\" still moves at second 5, when the film is over")]
    [InlineData("<FilmPart cues='0:chew'/>", "cues need a figure on the same object")]
    [InlineData("<FilmPart cues='0:chew 1:chow'/><FigureGraphic figure='ui/cow'/>", "ui/cow has no animation \"chow\", only chew, sleep")]
    [InlineData("<FilmPart cues='1:chew 1:sleep'/><FigureGraphic figure='ui/cow'/>", "cues stand in the order of their times")]
    [InlineData("<FilmPart cues='chew'/><FigureGraphic figure='ui/cow'/>", "the field \"cues\" takes a cue like 3.5:walk, not \"chew\"")]
    public void A_play_that_cannot_be_shown_as_it_is_written_stops_the_build(string text, string fault)
    {
        _files.With("bundles/films/milk.xml", $"<Object>\n{text}\n</Object>");
        Assert.Equal([$"assets/bundles/films/milk.xml(2): {fault}"], _files.Build(Steps).Problems.Lines());
    }

    /// <summary>
    /// A clip names its play without the folder, so "milk" is looked up as "films/milk". Table does
    /// exist there but has no Film, and therefore gets the same message as "egg", which does not
    /// exist.
    /// </summary>
    [Theory]
    [InlineData("<VideoClip play='milk' length='5'/>", "the play \"milk\" lasts 4 seconds, not 5")]
    [InlineData("<VideoClip play='egg' length='4'/>", "there is no play \"films/egg\"; it would be a template with a Film")]
    [InlineData("<VideoClip play='Table' length='4'/>", "there is no play \"films/Table\"; it would be a template with a Film")]
    [InlineData("<VideoClip play='milk' length='4'/>")]
    public void A_clip_tells_of_a_play_that_is_there(string clip, params string[] faults)
    {
        _files.With("bundles/films/milk.xml", "<Object><Film length='4'/></Object>").With("bundles/films/Table.xml", "<Object/>")
            .With("resources/AdSystem/milk.xml", clip);
        Assert.Equal(faults.Select(static fault => $"assets/resources/AdSystem/milk.xml(1): {fault}"), _files.Build(Steps).Problems.Lines());
    }
}
