namespace Tillory.Ui;

/// <summary>Covers everything while the player logs in and the game is saved in the cloud. It closes by itself, at the end of a hop.</summary>
[WindowContent(WindowContentType.Login)]
public sealed class BlockingLoginWindow : BaseWindow, IUpdate
{
    /// <summary>So long after the player has come back to the game, a login that says nothing is over. Seconds.</summary>
    private const float LoginCheckDelay = 2.5f;

    private CloudController? _cloud;
    private PlayerStateController? _save;
    private double _opened;
    private double? _checkAt;
    private bool _needHide, _needHandleResult;

    public required FigureGraphic Animation { get; init; }

    [AnimationName(nameof(Animation))]
    public required string WorkAnimation { get; init; }

    /// <summary>Between two passes of the work, and before the end.</summary>
    [AnimationName(nameof(Animation))]
    public required string TransitionAnimation { get; init; }

    private double Passed => Time.Real - _opened;

    public void Init(CloudController cloud, PlayerStateController save)
    {
        _cloud = cloud;
        _save = save;
        _opened = Time.Real;
        Listen(cloud.OnAuthorizedLogin, OnLogin);
        Listen(cloud.OnAnonymousLogin, OnLogin);
        Listen(save.OnUploadComplete, OnUploadComplete);
        Listen<AppFocusChanged>(OnFocus);
        Listen(GamePauseWatcher.Instance.OnQuit, () => Tell(new BlockingLoginQuit(Passed)));
        Controller.Show();
        Tell(new BlockingLoginStarted());
        PlayWork();
    }

    public override void Deinit()
    {
        _cloud = null;
        _save = null;
        _checkAt = null;
        _needHide = false;
        _needHandleResult = false;
        Animation.Player.Clear();
    }

    public void Update()
    {
        if (_cloud == null || _save == null) return;
        if (!InternetConnection.IsAvailable)
        {
            _checkAt = null;
            Fail("network unavailable");
        }
        if (Time.Real >= _checkAt)
        {
            _checkAt = null;
            CheckLogin(_cloud);
        }
        if (_save is { HasResult: true, IsInProgress: false }) _needHandleResult = true;
    }

    private void PlayWork() => Animation.Player.Play(WorkAnimation).Completed += PlayTransition;

    private void PlayTransition()
    {
        // What happens at its end is settled at its beginning, so that nobody vanishes in the middle of a hop.
        PlayerStateController? answered = _needHandleResult ? _save : null;
        bool hides = _needHide || answered != null;
        _needHandleResult = false;
        Animation.Player.Play(TransitionAnimation).Completed += () =>
        {
            if (!hides)
            {
                PlayWork();
                return;
            }
            OnHide();
            answered?.TryHandleStateResult();   // may open a window
        };
    }

    private void CheckLogin(CloudController cloud)
    {
        if (cloud.AuthorizedLoginStatus != LoginStatus.AdapterLogin) return;
        cloud.TryResetAuthorizedIsLoginInProgress();
        Fail("facebook shutdown after lose application focus");
    }

    private void OnLogin(bool success)
    {
        if (!success) Fail("facebook login error");
    }

    private void OnUploadComplete()
    {
        _needHide = true;
        Tell(new BlockingLoginClosed(Passed));
    }

    private void OnFocus(AppFocusChanged change)
    {
        if (change.Focus) _checkAt = Time.Real + LoginCheckDelay;
    }

    private void Fail(string reason)
    {
        _needHide = true;
        Tell(new BlockingLoginException(Passed, reason));
    }

    private static void Tell(IAnalyticsEvent told) => EventManager.Fire(told);
}
