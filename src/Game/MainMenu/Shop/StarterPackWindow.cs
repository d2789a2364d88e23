/*
 * Adds nothing to BaseWindow; only its type tells this window apart.
 */
using Tillory.Ui;

namespace Tillory.MainMenu;

public sealed class StarterPackWindow : BaseWindow;
