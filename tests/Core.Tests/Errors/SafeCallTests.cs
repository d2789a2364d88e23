/*
 * Shows that the wrapper turns a thrown exception into a failed result that holds the same
 * exception object.
 */
namespace Tillory.Tests.Errors;

public sealed class SafeCallTests
{
    [Theory]
    [InlineData("Pay", 1)]
    [InlineData(null, 0)]
    public void An_error_comes_back_as_a_result_and_is_logged_under_the_name_of_the_call(string? methodName, int logged)
    {
        using var log = new LogWatch();
        var error = new FormatException();

        Result<int> result = SafeCallWrapper.Call<int>(() => throw error, methodName);

        Assert.Equal((false, error, 5), (result.Success, result.Exception, result.ValueOrDefault(5)));
        Assert.Same(error, SafeCallWrapper.Call(() => throw error).Exception);
        // With a count of 0 the expected list is empty. The second call gave no name, so it must
        // add nothing here.
        Assert.Equal(Enumerable.Repeat("Failed to call 'Pay'", logged), log.Exceptions.Select(exception => exception.Message));
    }
}
