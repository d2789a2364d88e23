using System.Xml;

namespace Tillory.Core.State;

/// <summary>
/// The root of everything the game remembers of its player. Owns all controllers, takes them through their steps in one order, and keeps their
/// records in two documents: one that also goes to the cloud, and one that stays on this device.
/// </summary>
public sealed partial class GameState : ISavedGame
{
    /// <summary>How often a save is tried again while none succeeds. Seconds.</summary>
    private const double RetryInterval = 10;

    private static GameState? _instance;

    private readonly List<BaseStateController> _controllers = new(50);
    private readonly SaveWriter _writer = new();
    private int _unsaveCount;
    private bool _isGlobalSaveWanted;
    private double _lastTry;

    static GameState() => World.Cleared += static () =>
    {
        // The next one may read the same files.
        _instance?._writer.Finish();
        _instance = null;
    };

    public static GameState Instance =>
        _instance
            ?? throw new InvalidOperationException($"There is no game state before {nameof(TryCreate)}. Who may run earlier asks {nameof(SafeInstance)}.");

    /// <summary>Null before <see cref="TryCreate"/>.</summary>
    public static GameState? SafeInstance => _instance;

    public IReadOnlyList<BaseStateController> Controllers => _controllers;

    /// <summary>There was no saved game.</summary>
    public bool IsFirstSession { get; internal set; }

    /// <summary>The saved game is of a newer client. It was not loaded, and nothing is saved over it.</summary>
    public bool IsFromFuture { get; internal set; }

    /// <summary>At the start of the program the last save could not be used: an older or an empty one took its place. Until the player is told.</summary>
    public bool IsLastSaveLost { get; internal set; }

    /// <summary>The last save did not reach the disk. What the player did since the one before is only in memory.</summary>
    public bool IsSaveFailing { get; private set; }

    /// <summary>The cloud has not seen the last save yet.</summary>
    public bool SavedWithoutUpload { get; private set; }

    public bool IsUnsaveMode => _unsaveCount > 0;

    private bool MaySave => !IsFromFuture && !IsUnsaveMode;

    /// <summary>Creates and loads the game state, once.</summary>
    public static GameState TryCreate(IConfigsLoader configs, WebRequestManager requests, IAdSystem adSystem)
    {
        if (_instance != null) return _instance;
        _instance = new GameState(configs, requests, adSystem);
        bool wasSaved = GameStateSerializer.WasSaved;
        _instance.IsLastSaveLost = !_instance.Reload() && wasSaved;
        return _instance;
    }

    public bool Reload()
    {
        FinishSaving();
        SavedWithoutUpload = false;
        // Whoever wants to save meanwhile must not write a half-loaded game over the good one.
        using UnsaveGroup loading = BeginUnsaveGroup(saveAnyways: false);
        return GameStateSerializer.Load(this, _writer);
    }

    public bool Save()
    {
        bool isGlobalSaved = SaveGlobalOnly();
        return SaveLocalOnly() && isGlobalSaved;
    }

    public bool SaveGlobalOnly() => SaveGlobal() != null;

    public bool SaveLocalOnly() => MaySave && GameStateSerializer.Save(this, isLocal: true, _writer) != null;

    public XmlDocument? SaveGlobal()
    {
        if (!MaySave)
        {
            _isGlobalSaveWanted |= !IsFromFuture;
            return null;
        }
        XmlDocument? document = GameStateSerializer.Save(this, isLocal: false, _writer);
        IsSaveFailing |= document == null;
        _lastTry = Time.Real;
        SavedWithoutUpload |= document != null;
        return document;
    }

    /// <summary>Waits until the disk has everything that was saved. For whoever goes on to work with the files. False when some of it did not get there.</summary>
    public bool FinishSaving()
    {
        _writer.Finish();
        return HearOfSaves();
    }

    public XmlDocument Describe() => GameStateSerializer.Generate(this, isLocal: false);

    public void SaveAndUpload(bool important)
    {
        if (!important && !StateController.IsAllowedByTime) return;
        if (SaveGlobal() is not { } document) return;
        StateController.Upload(document, important, forceReplace: false);
        SavedWithoutUpload = false;
    }

    public void UploadSoon() => StateController.UploadSoon();

    public bool ReplaceSave(string text)
    {
        if (IsFromFuture || !GameStateSerializer.IsReadable(text)) return false;
        if (!Save() || !FinishSaving()) return false;
        // If the new document turns out to be broken, loading falls back to this player's state of now.
        GameStateSerializer.KeepCopies(isLoaded: true, _writer);
        return FinishSaving() && GameStateSerializer.TryReplace(text) && Reload();
    }

    public XmlDocument? ReadSetAside() => GameStateSerializer.ReadSetAside();

    public bool SetAside(XmlDocument document)
    {
        GameStateSerializer.SetAside(document, _writer);
        return FinishSaving();
    }

    public void ResetProfile()
    {
        FinishSaving();
        GameStateSerializer.Delete(isLocal: true);
        GameStateSerializer.Delete(isLocal: false);
    }

    public UnsaveGroup BeginUnsaveGroup(bool saveAnyways)
    {
        _unsaveCount++;
        return new UnsaveGroup(this, saveAnyways);
    }

    /// <summary>Gives every controller the configs of now. The tests come first: they decide which configs those are.</summary>
    public void TryRefreshConfigs()
    {
        Try(ABTestController, static controller => controller.TryRefreshConfig());
        foreach (BaseStateController controller in _controllers)
            if (controller != ABTestController) Try(controller, static controller => controller.TryRefreshConfig());
    }

    internal T Add<T>(T controller) where T : BaseStateController
    {
        _controllers.Add(controller);
        return controller;
    }

    internal void Preload()
    {
        ForEach(static controller =>
        {
            controller.StopListening();
            controller.Reset();
        });
        IsFirstSession = IsFromFuture = false;
        ForEach(static controller => controller.Init());
        ForEach(static controller => controller.PostInit());
    }

    /// <summary>An error here condemns the document. In every other step it costs only the one controller.</summary>
    internal void Load(XmlNode root, bool isLocal)
    {
        foreach (BaseStateController controller in _controllers)
        {
            if (root.SelectFirstNode(controller.Name) is not { } node) continue;
            if (isLocal) controller.LocalLoad(node);
            else controller.Load(node);
        }
    }

    internal void PostLoad()
    {
        ForEach(static controller => controller.PostLocalLoad());
        TryRefreshConfigs();
        ForEach(static controller => controller.PostLoad());
    }

    internal void Save(XmlElement root, bool isLocal)
    {
        foreach (BaseStateController controller in _controllers)
        {
            XmlElement element = root.OwnerDocument.CreateElement(controller.Name);
            if (isLocal) controller.LocalSave(element);
            else controller.Save(element);
            root.AppendChild(element);
        }
    }

    void ISavedGame.EndUnsaveGroup(bool saveAnyways)
    {
        _unsaveCount--;
        if (IsUnsaveMode || !(saveAnyways || _isGlobalSaveWanted)) return;
        _isGlobalSaveWanted = false;
        Save();
    }

    private static void Try(BaseStateController controller, Action<BaseStateController> step)
    {
        try
        {
            step(controller);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
        }
    }

    private void ForEach(Action<BaseStateController> step)
    {
        foreach (BaseStateController controller in _controllers) Try(controller, step);
    }

    private void Update()
    {
        foreach (BaseStateController controller in _controllers) controller.Update();
        HearOfSaves();
        // The player may have made room, and wants to see the sign go.
        if (IsSaveFailing && Time.Real >= _lastTry + RetryInterval) Save();
    }

    /// <summary>False when one of those that have ended since the last call did not reach the disk.</summary>
    private bool HearOfSaves()
    {
        bool isWell = true;
        while (_writer.TryTakeEnd(out (string Name, Exception? Error) end))
        {
            GameStateSerializer.NoteEnd(end.Name, end.Error);
            if (end.Name == GameStateSerializer.GetFileName(isLocal: false)) IsSaveFailing = end.Error != null;
            isWell &= end.Error == null;
        }
        return isWell;
    }

    // What is only counted, like the time of play, waits for the next save. This may be the last one.
    private void OnAppPause(bool inPause)
    {
        foreach (BaseStateController controller in _controllers) controller.OnAppPause(inPause);
        Save();
    }

    private void OnAppQuit()
    {
        ForEach(static controller => controller.OnAppQuit());
        Save();
        FinishSaving();
        if (StateController.PlayerId.Length > 0) App.Finish(StateController.TrySaveInCloud());
    }
}
