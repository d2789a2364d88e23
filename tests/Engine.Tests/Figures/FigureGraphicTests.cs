/*
 * Draws the test figure through a FigureGraphic on a half faded page and compares a corner of its
 * arm before and after a change of animation.
 */
using System.Numerics;
using Tillory.Engine.Tests.Interface;

namespace Tillory.Engine.Tests.Figures;

public class FigureGraphicTests : InterfaceTest
{
    [Fact]
    public void It_fades_with_its_page_and_shows_at_once_what_it_plays()
    {
        var figure = new FigureGraphic { Figure = TestFigure.Create(), Animation = "down" };
        new Node("man", Page.Node).Add(figure);
        Page.Node.Add<CanvasGroup>().Alpha = .5f;
        Play(100);
        Vertex arm = Draw().Vertices[4];
        Assert.Equal(128u, arm.Color >> 24);

        // No step lies between Play and Draw. The corner 5 below the shoulder turns by 270 degrees
        // to 5 left of it, hence -5, 5.
        figure.Player.Play("up").MixDuration = 0;
        Vector2 turned = (Draw().Vertices[4].Position - arm.Position) / Page.Node.WorldScale;
        Assert.True(Vector2.Distance(new Vector2(-5, 5), turned) < .01f, $"{turned}");
    }
}
