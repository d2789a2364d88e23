/*
 * Throws random input at the town and checks that it always comes back to rest. Each round does 25
 * random things with pauses of varying length, then ComeToRest lifts the finger, returns to the
 * town and closes what is open. Only then are views and errors checked, and a last drag must still
 * move the camera. The picks come from one source of chance, so their order decides the whole run.
 */
using System.Numerics;

namespace Tillory.Tests;

/// <summary>A town that must stand whatever is done to it.</summary>
public sealed class TownSoakTests : IDisposable
{
    /// <summary>The variable TILLORY_SOAK makes everything so many times as long.</summary>
    private static readonly int Length = int.TryParse(Environment.GetEnvironmentVariable("TILLORY_SOAK"), out int times) ? times : 1;

    /// <summary>
    /// Looked up by path in whatever is open. A pick that finds no button does nothing.
    /// </summary>
    private static readonly string[] Buttons = ["Done/Button", "Cancel/Button", "Flip/Button", "Store/Button"];
    private static readonly Key[] KnownKeys = Enum.GetValues<Key>();

    /// <summary>
    /// A fixed start for the draws. Another draw anywhere shifts all that follow.
    /// </summary>
    private readonly Chance _chance = new(17);
    /// <summary>
    /// Set by the test itself, since the number of repairs comes with each case.
    /// </summary>
    private TownGame _game = null!;

    public void Dispose() => _game.Dispose();

    /// <summary>The player presses, drags, turns the wheel and hits keys without looking.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(int.MaxValue)]
    public void WhateverThePlayerDoesTheTownComesToRest(int repairs)
    {
        _game = new TownGame(repairs);
        // Length is 1 if the variable is missing or no number, which makes 6 rounds and 150
        // actions.
        for (int round = 0; round < 6 * Length; round++)
        {
            for (int i = 0; i < 25; i++)
            {
                DoAnything();
                _game.Game.Step(_chance.Next(1, 30));
            }
            ComeToRest();
            _game.CheckViews();
            Assert.Empty(_game.Errors);
            CheckThatTheTownHears();
        }
    }

    private void DoAnything()
    {
        // Cases are tried from the top, so taps get 0 to 2, holds 3 and 4, drags 5 and 6, and the
        // flight gets the 11 that is left.
        switch (_chance.Next(12))
        {
            case < 3:
                _game.Game.Tap(AnyPoint());
                break;
            case < 5:
                // Held for some tenths of a second, possibly none, before the drag goes on, so
                // that both short and long presses come before a move.
                _game.Hold(AnyPoint(), _chance.Next(10) / 10f);
                _game.DragOn([.. AnyWay()]);
                break;
            case < 7:
                _game.Drag([.. AnyWay()]);
                break;
            case 7:
                Pointer.Add(new PointerEvent(PointerAction.Wheel, AnyPoint(), Wheel: _chance.Next(-5, 6)));
                break;
            case 8:
                _game.PressKey(KnownKeys[_chance.Next(KnownKeys.Length)]);
                break;
            case 9:
                StartAnything();
                break;
            case 10:
                if (Scenes.FindAll(Buttons[_chance.Next(Buttons.Length)]) is [var button, ..]) EventSystem.Click(button);
                break;
            default:
                Fly(new Vector2(_chance.Next(600, 3200), _chance.Next(-400, 900)));
                break;
        }
    }

    private static void Fly(Vector2 place)
    {
        // Skipped while the camera is flying already. The flight is started on the main thread and
        // not waited for, so the next actions fall into it.
        if (Scenes.Find<MetaCameraAnimationController>() is { IsActive: false } camera) MainThread.Post(() => camera.CenterCameraAsync(place, .5f).Forget());
    }

    private void StartAnything()
    {
        // Only an open town with nothing in the hand can start something.
        if (Scenes.Find<MetaCommonComponents>() is not { BuildManager: { IsIdle: true } building }) return;
        IReadOnlyList<PurchasableMetaObjectInfo> infos = _game.Meta.GetAllObjectInfos();
        PurchasableMetaObjectInfo info = infos[_chance.Next(infos.Count)];
        // One time in five roads are removed, whatever was drawn. Otherwise the drawn type decides
        // between road and building, and a stored building is used before a new one is bought.
        if (_chance.Next(5) == 0) building.StartRemovingRoads();
        else if (_game.Meta.IsObjectRoad(info.Type)) building.StartPlacingRoad(info.Type);
        else building.StartPlacingBuilding(info.Type, isPlacingStoredBuilding: _game.Meta.GetStoredObjectAmount(info.Type) > 0);
    }

    private Vector2 AnyPoint() => new(_chance.Next((int)Screen.Width), _chance.Next((int)Screen.Height));

    /// <summary>
    /// Read it only once: each reading draws new points.
    /// </summary>
    private IEnumerable<Vector2> AnyWay() => Enumerable.Range(0, _chance.Next(2, 5)).Select(_ => AnyPoint());

    private void ComeToRest()
    {
        _game.Release(AnyPoint());
        // Either button shows that loading is over, in the menu or in a level. From a level the
        // town has to be opened again.
        _game.Until("PlayButton", "HideButton");
        if (Scenes.Find<MetaCommonComponents>() == null) _game.OpenMenu();
        _game.Windows.HideAllWindows(force: true);
        // Waits up to 20 seconds for blocked input to come back, and fails if it does not.
        for (int i = 0; i < 20 && !EventSystem.Enabled; i++) _game.Wait(1);
        Assert.True(EventSystem.Enabled, "The player's input stays blocked.");
        _game.Building.TryFinishPlacingFromMenu(saveChanges: false);
        _game.Wait(1);
        // A second time, for windows that opened after the placing was ended.
        _game.Windows.HideAllWindows(force: true);
        _game.Wait(1);
        Assert.True(_game.Building.IsIdle);
    }

    private void CheckThatTheTownHears()
    {
        _game.LookAt(12, 3);
        Vector3 before = _game.Town.Camera.Node.Position;
        Vector2 middle = Screen.Size / 2;
        // Dragging 200 to the left from the middle must shift the camera, which shows that nothing
        // invisible still catches the input.
        _game.Drag(middle, middle + new Vector2(-200, 0));
        Assert.NotEqual(before, _game.Town.Camera.Node.Position);
    }
}
