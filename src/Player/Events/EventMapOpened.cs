namespace Tillory.Events;

public readonly record struct EventMapOpened(string EventName);
