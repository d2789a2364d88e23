namespace QN.Utils.Logger;

/// <summary>Where log records go.</summary>
public enum HandlerType
{
    None = 0,
    FileHandler = 1,
    ConsoleHandler = 2,
}
