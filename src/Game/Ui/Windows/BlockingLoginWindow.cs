namespace Tillory.Ui;

/// <summary>Keeps the player out while another device plays.</summary>
public sealed class BlockingLoginWindow : BaseWindow;
