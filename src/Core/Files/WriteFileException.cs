/*
 * Keeps the target path beside the message, so that handlers need not parse the text.
 */
namespace QN.Utils.Exceptions;

public class WriteFileException(string message, string path, Exception inner) : WrapperException($"Write file at '{path}' failed: {message}", inner)
{
    public string TargetPath { get; } = path;

    public string TargetFileName { get; } = Path.GetFileName(path);
}
