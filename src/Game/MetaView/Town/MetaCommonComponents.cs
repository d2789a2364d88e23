using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// The town on the screen: everything that its views work with. Stands at the root of the town, and all that belongs to the town below it.
/// </summary>
public sealed class MetaCommonComponents : GameComponent
{
    /// <summary>Half the height of what the camera shows, from the nearest to the farthest view.</summary>
    public const float MinCameraSize = 393.75f, MaxCameraSize = 1050, DefaultCameraSize = 525;

    public required Camera Camera { get; init; }
    public required IsoSorter IsoSorter { get; init; }

    /// <summary>All roads that one sees, also those that are only being drawn.</summary>
    public required TileMap Roads { get; init; }

    /// <summary>What everything that stands in the town is put below.</summary>
    public required Node ObjectsParent { get; init; }

    /// <summary>What everybody who walks is put below.</summary>
    public required Node NpcParent { get; init; }

    public required MetaInputManager MetaInputManager { get; init; }
    public required MetaResourcesSetup MetaResourcesSetup { get; init; }
    public required MetaCameraAnimationController MetaCameraAnimationController { get; init; }
    public required MetaRestorationUnlockAnimation MetaRestorationUnlockAnimation { get; init; }
    public required MetaBuildingAnimationControllerPool MetaBuildingAnimationControllerPool { get; init; }
    public required MetaAnimationsOptimizationHelper MetaAnimationsOptimizationHelper { get; init; }
    public required MetaCharacterPool MetaCharacterPool { get; init; }
    public required MetaDialogManager MetaDialogManager { get; init; }

    /// <summary>Null where no menu lies over the town.</summary>
    public TownFrame? Frame { get; init; }

    /// <summary>Like all that follows, there once the town is open.</summary>
    public GameState State { get; private set; } = null!;

    public ITownWindows Windows { get; private set; } = null!;
    public MetaTemplatesSetup Templates { get; private set; } = null!;

    /// <summary>The living town that the views show.</summary>
    public RuntimeMetaGridState Grid { get; private set; } = null!;

    public MetaBuildManager BuildManager { get; private set; } = null!;
    public WaitingPlaces WaitingPlaces { get; private set; } = null!;

    public MetaController MetaController => State.MetaController;

    /// <summary>Shows all that stands in the town. False for a player who has none.</summary>
    public bool TryOpen(GameState state, ITownWindows windows)
    {
        if (state.MetaController.RuntimeMetaGridState is not { } grid || state.SpriteSetupController.MetaTemplatesSetup is not { } templates)
        {
            Log.TraceError(FarmLogTag.Starter, this, "No predownloaded meta prefabs setup");
            return false;
        }
        Open(state, grid, templates, windows);
        return true;
    }

    /// <summary>As <see cref="TryOpen"/>, for anyone who brings the town along.</summary>
    public void Open(GameState state, RuntimeMetaGridState grid, MetaTemplatesSetup templates, ITownWindows windows)
    {
        State = state;
        Windows = windows;
        Templates = templates;
        Grid = grid;
        WaitingPlaces = new WaitingPlaces(grid);
        BuildManager = new MetaBuildManager(this);
        BuildManager.ShowTown();
    }

    /// <summary>The cell in the middle of what the player sees.</summary>
    public GridCoords GetCurCameraGridCoords() => IsoGrid.CartToGrid(new Vector2(Camera.Node.Position.X, Camera.Node.Position.Y));

    protected override void OnDestroyed() => BuildManager?.Deinit();
}
