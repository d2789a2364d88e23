/*
 * Draws the cross promo page: the current promo on top, then two rows per app with its install
 * state and buttons that change the faked part of it. Nothing is kept here, so each Draw asks the
 * controller and AppDetect again.
 */
namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>The other game that is shown now, and which ones count as installed.</summary>
public sealed class CrossPromoDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    private const int FirstRow = 1, EndRow = 11;

    public override string Name => "Cross\nPromo";

    public override void Draw()
    {
        if (!GameState.DefsController.GetFeature(FeatureNames.CrossPromo))
        {
            ScopedLabel("Cross promo feature disabled", 0, 0, (12, 3));
            return;
        }
        CrossPromoController promotion = GameState.CrossPromoController;
        PublicPromoInfo promo = promotion.CurrentPromo;
        ScopedLabel(promo.IsPromoValid ? $"Cross promo active!\nId: '{promo.PromoId}', Project: '{promo.PromoProject}'" : "No active promo", 0, 0, (12, 1));
        (int x, int y) = (0, FirstRow);
        foreach (string app in promotion.CheatGetAppIds())
        {
            DrawApp(promotion, app, x, y);
            y += 2;
            // Five apps fill a column, on rows 1, 3, 5, 7 and 9; the sixth would get row 11, so it
            // moves to x = 6, row 1.
            if (y >= EndRow) (x, y) = (x + 6, FirstRow);
        }
    }

    private static void DrawApp(CrossPromoController promotion, string app, int x, int y)
    {
        // A real installation is checked first and hides a faked one.
        string state = AppDetect.IsAppInstalled(app, force: false) ? "installed" : promotion.CheatIsAppForceInstalled(app) ? "fake installed" : "uninstalled";
        ScopedWideLabel($"{app} ({state})", x, y);
        if (ScopedButton("Install", x, y + 1, (3, 1))) promotion.CheatForceCountAppAsInstalled(app);
        if (ScopedButton("Uninstall", x + 3, y + 1, (3, 1))) promotion.CheatRemoveForceInstallationStatus(app);
    }
}
