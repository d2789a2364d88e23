using System.Xml;
using QN.Utils;
using QN.Utils.Logger;
using QN.Utils.Xml;
using Tillory.Context;
using Tillory.Engine;
using Tillory.Events;

namespace Tillory.Core.State;

/// <summary>
/// The root of everything the game remembers of its player. Owns all controllers, takes them through their steps in one order, and keeps their
/// records in two documents: one that also goes to the cloud, and one that stays on this device.
/// </summary>
public sealed partial class GameState
{
    private static GameState? _instance;

    private readonly List<BaseStateController> _controllers = new(50);
    private bool _isGlobalSaveWanted;

    static GameState() => World.Cleared += static () => _instance = null;

    public static GameState Instance =>
        _instance ?? throw new InvalidOperationException($"There is no game state before {nameof(TryCreate)}. Who may run earlier asks {nameof(SafeInstance)}.");

    /// <summary>Null before <see cref="TryCreate"/>.</summary>
    public static GameState? SafeInstance => _instance;

    public IReadOnlyList<BaseStateController> Controllers => _controllers;

    /// <summary>There was no saved game.</summary>
    public bool IsFirstSession { get; internal set; }

    /// <summary>The saved game is of a newer client. It was not loaded, and nothing may be saved over it.</summary>
    public bool IsFromFuture { get; internal set; }

    /// <summary>The cloud has not seen the last save yet.</summary>
    public bool SavedWithoutUpload { get; private set; }

    public bool IsUnsaveMode => UnsaveCount > 0;

    /// <summary>The open groups.</summary>
    internal int UnsaveCount { get; set; }

    /// <summary>Creates and loads the game state, once.</summary>
    public static GameState TryCreate()
    {
        if (_instance != null) return _instance;
        _instance = new GameState(FarmContext.Instance);
        _instance.Reload();
        return _instance;
    }

    /// <inheritdoc cref="UnsaveGroup"/>
    /// <param name="saveAnyways">Save at the end even if nobody wanted to.</param>
    public UnsaveGroup BeginUnsaveGroup(bool saveAnyways) => new(this, saveAnyways);

    /// <summary>Loads everything anew into the same controllers.</summary>
    public void Reload()
    {
    }

    public bool Save() => SaveGlobalOnly() & SaveLocalOnly();

    public bool SaveGlobalOnly() => false;

    public bool SaveLocalOnly() => false;

    /// <param name="important">Also when the last upload was only a moment ago.</param>
    public void SaveAndUpload(bool important)
    {
    }

    /// <summary>Gives every controller the configs of today.</summary>
    public void TryRefreshConfigs()
    {
    }

    internal void EndUnsaveGroup(bool saveAnyways)
    {
        UnsaveCount--;
        if (UnsaveCount > 0 || !(saveAnyways || _isGlobalSaveWanted)) return;
        _isGlobalSaveWanted = false;
        Save();
    }

    private void Update()
    {
        foreach (BaseStateController controller in _controllers) controller.Update();
    }

    private void OnAppPause(bool inPause)
    {
        foreach (BaseStateController controller in _controllers) controller.OnAppPause(inPause);
    }

    private void OnAppQuit()
    {
        foreach (BaseStateController controller in _controllers) controller.OnAppQuit();
    }

    private T Add<T>(T controller) where T : BaseStateController
    {
        _controllers.Add(controller);
        return controller;
    }
}
