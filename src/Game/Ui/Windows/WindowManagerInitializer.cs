using System.Reflection;

namespace Tillory.Ui;

public static class WindowManagerInitializer
{
    private static readonly (Type Window, WindowContentType Type)[] Known =
    [
        .. from type in AuthoredTypes.Assemblies().SelectMany(static assembly => assembly.GetTypes())
        where typeof(Component).IsAssignableFrom(type)
        let content = type.GetCustomAttribute<WindowContentAttribute>()
        where content != null
        orderby content.Type, type.Name
        select (type, content.Type),
    ];

    public static WindowContentSetup CreateSetup()
    {
        var setup = new WindowContentSetup();
        foreach ((Type window, WindowContentType type) in Known) setup.Add(window, type);
        return setup;
    }
}
