/*
 * Turns the paths of the failed images into one exception message, each path on a line of its own.
 */
namespace QN.Utils;

/// <summary>Images that did not pass their check.</summary>
public sealed class ImageValidateException(IEnumerable<string> imagePaths, Exception? innerException = null)
    : WrapperException($"Image validation failed! \n'{ExceptionLog(imagePaths)}'", innerException)
{
    /// <summary>
    /// Static, since the base constructor's argument calls it before the instance is usable.
    /// </summary>
    public static string ExceptionLog(IEnumerable<string> imagePaths) => "Invalid Images: \n" + string.Join('\n', imagePaths);
}
