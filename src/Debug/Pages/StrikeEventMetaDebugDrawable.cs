using Tillory.Starter.DebugDrawables.Menus;

namespace Tillory.Starter.DebugDrawables;

/// <summary>What is of use on the map of an event.</summary>
public sealed class StrikeEventMetaDebugDrawable(StrikeEventMetaStarter starter) : PagesDebugDrawable<StrikeEventMetaStarter>(starter,
    static owner => [new MiscDebugMenu(owner), new TimeDebugMenu(owner), new StrikeEventDebugMenu(owner)]);
