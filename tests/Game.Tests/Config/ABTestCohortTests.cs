namespace Tillory.Tests.Config;

public sealed class ABTestCohortTests : GameTest
{
    [Fact]
    public void The_same_device_has_the_same_id_everywhere()
    {
        // printf kitchen | sha256sum | cut -c 1-32
        Assert.Equal("3171d89ad00530ffa19a244f040e9401", ABTestCohorts.MakeId("kitchen"));
    }

    [Theory]
    [InlineData("", "0-7 8-f", "...7", "0-7", 0)]                                        // the last digit
    [InlineData("", "0-7 8-f", "...8", "8-f", 0)]
    [InlineData("length='2'", "00-7f 80-ff", "..7f", "00-7f", 0)]
    [InlineData("length='2'", "40-80 00-ff", "..10", null, 0)]                           // a later group begins where the one before ends
    [InlineData("length='2' start_digit='1'", "00-7f 80-ff", ".80.", "80-ff", 0)]
    [InlineData("length='8'", "0-ffffffff", "ffffffff", null, 0)]                        // too large for a cohort
    [InlineData("length='9'", "0-f", "100000000", null, 1)]
    [InlineData("length='3' start_digit='2'", "0-fff", "0000", null, 1)]                 // past the end of the id
    [InlineData("length='0'", "0-f", "0000", null, 0)]
    [InlineData("", "0-f", "...x", null, 1)]
    [InlineData("", "x-y 0-f", "...1", "0-f", 2)]                                        // only the group that cannot be read drops out
    public void Some_digits_of_the_id_decide(string attributes, string groups, string id, string? expected, int errors)
    {
        ABTestInfo test = ReadConfig<ABTestConfig>($"<test {attributes}>{string.Concat(groups.Split(' ').Select(static group =>
            $"<group name='{group}' cohort_min_value='{group.Split('-')[0]}' cohort_max_value='{group.Split('-')[1]}'/>"))}</test>").TestInfos[0];
        Assert.Equal(expected, ABTestCohorts.FindGroup(test, id));
        Assert.Equal(errors, Log.Records.Count);
    }
}
