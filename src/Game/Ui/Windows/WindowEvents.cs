namespace Tillory.Events;

public readonly record struct WindowAppear(WindowController WindowController);

public readonly record struct WindowShow(WindowController WindowController);

public readonly record struct WindowDisappear(WindowController WindowController);

public readonly record struct WindowHide(WindowController WindowController);

/// <summary>Every change of a window's state; the events above tell of some of them first.</summary>
public readonly record struct WindowStateChanged(WindowController Window, WindowState State, bool Force);

/// <summary>Another window is on top now, or none.</summary>
public readonly record struct WindowTopWindowChanged(WindowController? WindowController);

/// <summary>A window waits until the open ones are closed.</summary>
public readonly record struct WindowWindowEnqueued(Type Type);

/// <summary>Something waits until the open windows are closed.</summary>
public readonly record struct WindowActionEnqueued;
