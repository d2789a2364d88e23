using Tillory.Ui;

namespace Tillory.MainMenu;

public sealed class ShopWindow : BaseWindow;
