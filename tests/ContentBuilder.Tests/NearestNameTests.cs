namespace Tillory.ContentBuilder.Tests;

public sealed class NearestNameTests
{
    [Theory]
    [InlineData("startAnimation", "startAnim")]
    [InlineData("PANLE", "panel")]
    [InlineData("pane", "panel")]
    [InlineData("button_gren", "button_green")]
    [InlineData("farmer", null)]
    [InlineData("", null)]
    public void A_slip_is_recognised_and_nothing_is_proposed_for_a_strange_name(string name, string? meant) =>
        Assert.Equal(meant, NearestName.Of(name, ["rect", "panel_small", "panel", "button_green", "button_grey", "startAnim"]));
}
