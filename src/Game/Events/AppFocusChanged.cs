/*
 * Carries, as an immutable value, whether the app has focus.
 */
namespace Tillory.Events;

public readonly record struct AppFocusChanged(bool Focus);
