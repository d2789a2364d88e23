/*
 * Checks that names in data assets, lessons and windows agree with what configs and texts declare.
 * The tests write the declaring files beside the assets that refer to them, build both together
 * and read the problems. ConfigStep runs before the authored steps, except in the test about
 * languages, which needs only the latter. The files go into a TempAssets that is new for each test
 * and disposed of after it.
 */
using QN.Utils;
using Tillory.Common;
using Tillory.Context;

namespace Tillory.ContentBuilder.Tests.Configs;

public sealed class ConfigNameTests : IDisposable
{
    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    [Fact]
    public void Data_assets_name_only_what_the_configs_know()
    {
        // The food "eggs" belongs to America and "carrot" to Sunny. As the recipe misspells its
        // farm, its foods cannot be held against one farm: "eggs" passes, and "carot", which no
        // farm has, is still told with a hint from Sunny.
        _files.With("configs/Main/FarmsConfig.xml", "<root><farms><farm name='America'/><farm name='Sunny'/></farms></root>")
            .With("configs/Balance/FarmConfig_America.xml",
                "<root><farm name='America'><upgrades><upgrade name='eggs'/></upgrades><foods><food name='eggs'/></foods></farm></root>")
            .With("configs/Balance/FarmLevelsConfig_America.xml", "<root/>")
            .With("configs/Balance/FarmConfig_Sunny.xml",
                "<root><farm name='Sunny'><upgrades><upgrade name='carrot'/></upgrades><foods><food name='carrot'/></foods></farm></root>")
            .With("configs/Balance/FarmLevelsConfig_Sunny.xml", "<root/>")
            .With("bundles/recipes/Sunny.xml",
                "<FarmDishesInfo farmName='Suny'>\n<dishInfos>\n<DishInfo baseFood='eggs'>\n<additives><AdditiveInfo name='carot'/></additives>\n</DishInfo></dishInfos></FarmDishesInfo>");
        Assert.Equal([
            "assets/bundles/recipes/Sunny.xml(1): there is no farm \"Suny\"; did you mean \"Sunny\"?",
            "assets/bundles/recipes/Sunny.xml(4): there is no food \"carot\"; did you mean \"carrot\"?"], _files.Build(new ConfigStep(), new AuthoredStep(), new AuthoredCheckStep()).Problems.Lines());
    }

    [Fact]
    public void A_lesson_waits_only_for_what_there_is()
    {
        // What a param must name depends on the type beside it: an object and its step joined by a
        // comma, a window, or a food of some farm. Each type is tried with a wrong name, and the
        // first two also with a right one.
        _files.With("configs/Meta/MetaRestorationConfig.xml", "<root><objects><object name='Barn' coords='1, 1'><steps><step name='Roof' price=''/></steps></object></objects></root>")
            .With("bundles/lessons/Barn.xml", """
                <TutorialDesc tutorialName="Barn">
                <trigger type="Manual"/><prerequisites>
                <TutorialPrerequisite type="MetaCanRestoreRestorationStep" param="Barn,Roof"/>
                <TutorialPrerequisite type="MetaCanRestoreRestorationStep" param="Barn,Rof"/></prerequisites>
                <steps><TutorialStepDesc hasText="false" eventType="WindowShown" eventParam="MetaRestorationWindow"/>
                <TutorialStepDesc hasText="false" eventType="WindowShown" eventParam="RestorationWindow"/>
                <TutorialStepDesc hasText="false" eventType="VisitorFoodServed" eventParam="mlk"/></steps></TutorialDesc>
                """)
            .With("configs/Balance/FarmConfig_America.xml", "<root><farm name='America'><foods><food name='milk'/></foods></farm></root>");
        Assert.Equal([
            "assets/bundles/lessons/Barn.xml(4): there is no such thing \"Barn,Rof\"; did you mean \"Barn,Roof\"?",
            "assets/bundles/lessons/Barn.xml(6): there is no such thing \"RestorationWindow\"; did you mean \"MetaRestorationWindow\"?",
            "assets/bundles/lessons/Barn.xml(7): there is no such thing \"mlk\"; did you mean \"milk\"?"],
            _files.Build(new ConfigStep(), new AuthoredStep(), new AuthoredCheckStep()).Problems.Lines());
    }

    [Fact]
    public void Each_language_has_a_name_and_a_place_in_its_window()
    {
        ProjectContextResolver.Register<FarmContext>();
        // Each supported language but the last gets its name, so just one text is missing. Taking
        // the list from LocaleUtils keeps the test valid when a language is added.
        IEnumerable<string> named = LocaleUtils.SupportedLanguages.SkipLast(1).Select(static language => $"<text name='MainMenu.LanguageWindow.Languages.{language}' text='x'/>");
        _files.With("texts/English/settings.xml", $"<root>{string.Concat(named)}</root>")
            .With("bundles/windows/LanguageWindow.xml", "<Object><LanguageWindow languageContainers=''/></Object>");
        IReadOnlyList<string> problems = _files.Build(new AuthoredStep(), new AuthoredCheckStep()).Problems.Lines();
        // The window has an empty list of containers but needs one for each language. This fault
        // and the missing text are independent, and neither may hide the other.
        Assert.Contains(problems, line => line.Contains($"have '0', need '{LocaleUtils.SupportedLanguages.Count}'"));
        // The index [^1] is the language that SkipLast left out above, and Assert.Single makes
        // sure that none of the others is missed.
        Assert.EndsWith($": There is no text 'MainMenu.LanguageWindow.Languages.{LocaleUtils.SupportedLanguages[^1]}'",
            Assert.Single(problems, static line => line.Contains("no text")));
    }

    [Fact]
    public void Names_of_a_broken_config_are_not_missed_elsewhere()
    {
        // The lost quote makes Sunny's config unreadable, while America's can be read. The list of
        // farms is thus not empty but incomplete, and the recipe for Sunny must not be told that
        // its farm does not exist.
        _files.With("configs/Balance/FarmConfig_America.xml", "<root><farm name='America'/></root>")
            .With("configs/Balance/FarmConfig_Sunny.xml", "<root><farm name='Sunny/></root>")
            .With("bundles/recipes/Sunny.xml", "<FarmDishesInfo farmName='Sunny'/>");
        // Only the place in the broken config is compared, and Assert.Single rules out a second
        // message about the recipe.
        Assert.StartsWith("assets/configs/Balance/FarmConfig_Sunny.xml(1): ",
            Assert.Single(_files.Build(new ConfigStep(), new AuthoredStep(), new AuthoredCheckStep()).Problems.Lines()));
    }
}
