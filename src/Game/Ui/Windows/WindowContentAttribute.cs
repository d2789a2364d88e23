namespace Tillory.Ui;

/// <summary>Enters a window into the register, and says with which others it is loaded.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class WindowContentAttribute(WindowContentType type) : Attribute
{
    public WindowContentType Type => type;
}
