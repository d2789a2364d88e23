using System.Globalization;

namespace Tillory.Balance;

/// <summary>Somebody has asked for what is not there. The message is all that they need to read.</summary>
internal sealed class WrongArgument(string message) : Exception(message)
{
    public static int Number(string text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : throw new WrongArgument($"\"{text}\" should be a number.");

    /// <summary>The name, if it is one of these.</summary>
    /// <param name="what">What is called so, such as "farm".</param>
    public static string Name(string what, string name, IReadOnlyCollection<string> names) => names.Contains(name)
        ? name : throw new WrongArgument($"There is no {what} \"{name}\", only {string.Join(", ", names)}.");
}
