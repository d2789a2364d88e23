/*
 * Plays one dialog at a time and hands its caller a task that ends with it. StartDialog sets
 * _dialog, _step and _finished and calls Show; presses come to GoOn, which completes the running
 * motion, shows the next step or calls FinishDialog. FinishDialog ends the task but leaves
 * DialogRoot up, so that another dialog can follow on the same picture. Clear takes the picture
 * down; StoryManager calls it when its story ends or is broken off.
 */
namespace Tillory.Tutorial.Dialogs;

/// <summary>
/// Holds a dialog over any scene. A press anywhere shows all words at once, the next one goes on. The last picture stays until it is cleared,
/// so that nothing shines through between two dialogs.
/// </summary>
public sealed class DialogManager : GameComponent
{
    private const float AppearDuration = .3f, ShowAnimDuration = .3f, DarkAppearDur = .3f, DarkInterval = 1;

    /// <summary>
    /// Kept apart, so that a press that completes the words does not touch the fade of the whole
    /// dialog.
    /// </summary>
    private Motion? _anim, _appearing;
    private TaskCompletionSource? _finished;
    private DialogInfo? _dialog;
    private int _step;

    public required Node DialogRoot { get; init; }

    /// <summary>Lets the dialog fade in, so that the scene behind it does not change at a stroke.</summary>
    public required CanvasGroup DialogGroup { get; init; }

    /// <summary>Everything but the dark.</summary>
    public required Node GraphicsRoot { get; init; }

    public required Label ActiveText { get; init; }

    /// <summary>Points to whoever speaks.</summary>
    public required Node Arrow { get; init; }

    public required Image Background { get; init; }

    /// <summary>Fills the screen.</summary>
    public required Button BackgroundButton { get; init; }

    public required List<DialogCharController> CharControllers { get; init; }
    public required CanvasGroup DarkCanvasGroup { get; init; }
    public required Button SkipButton { get; init; }

    public bool IsDialogActive => _dialog != null;

    private static GameState State => GameState.Instance;

    /// <summary>Done when the last word is said, or the player has had enough.</summary>
    public Task StartDialog(string id)
    {
        if (IsDialogActive) Log.TraceError(FarmLogTag.Dialog, "Dialog is already active");
        // A second dialog or an unknown id gives a task that is already done: a caller that waits
        // goes on at once, and a running dialog is left alone.
        if (IsDialogActive || State.DialogController.GetDialogInfo(id) is not { } dialog) return Task.CompletedTask;
        if (dialog.Steps.Count == 0)
        {
            Log.TraceError(FarmLogTag.Dialog, "CurDialogStepInfo is null. Start finish dialog");
            // Counts as held although nothing was shown, so StoryManager, which asks
            // IsDialogFinished first, does not start it again.
            State.DialogController.SetDialogFinished(id);
            return Task.CompletedTask;
        }
        _dialog = dialog;
        _step = 0;
        _finished = new TaskCompletionSource();
        // The first step decides which places are on; Show only dresses them.
        foreach (DialogCharController place in CharControllers)
            place.Node.Active = dialog.Steps[0].Characters.Exists(character => character.Position == place.Position);
        if (!DialogRoot.Active) Appear();
        Show();
        EventManager.Fire(new DialogStarted(id));
        if (State.IsFirstSession) EventManager.Fire<IAnalyticsEvent>(new FirstSessionDialogStarted(id));
        return _finished.Task;
    }

    public void Clear()
    {
        if (!DialogRoot.Active) return;
        // Releases whoever waits for the task. The DialogFinished event below marks the end of the
        // picture, not of each dialog.
        if (IsDialogActive) FinishDialog(skipped: true);
        _anim?.Kill();
        DialogRoot.Active = false;
        State.SpriteSetupController.ClearDialogSpriteSetupsCache();
        EventManager.Fire(new DialogFinished());
    }

    protected override void OnCreated()
    {
        DialogRoot.Active = false;
        Listen(BackgroundButton, GoOn);
        Listen(SkipButton, () => FinishDialog(skipped: true));
        BackButtonListener.Instance.Subscribe(GoOnByBackButton);
    }

    protected override void OnDestroyed() => BackButtonListener.SafeInstance?.Unsubscribe(GoOnByBackButton);

    private void Appear()
    {
        DialogRoot.Active = true;
        _appearing?.Kill();
        DialogGroup.Alpha = 0;
        _appearing = DialogGroup.FadeTo(1, AppearDuration);
    }

    private bool GoOnByBackButton()
    {
        // True while the picture is up, even between two dialogs, when GoOn finds no dialog and
        // does nothing.
        if (!DialogRoot.Active) return false;
        GoOn();
        return true;
    }

    private void GoOn()
    {
        if (_dialog is not { } dialog) return;
        // With three steps, a press while the words of step 2 appear shows them all; the next
        // makes _step 3, which is not below 3, and ends the dialog.
        if (_anim is { IsPlaying: true }) _anim.Complete();
        else if (++_step < dialog.Steps.Count) Show();
        else FinishDialog(skipped: false);
    }

    private void FinishDialog(bool skipped)
    {
        if (_dialog is not { } dialog) return;
        // Emptied first, so that a second call returns above, and whoever resumes inside SetResult
        // below can start the next dialog.
        _dialog = null;
        _anim?.Complete();
        State.DialogController.SetDialogFinished(dialog.Id);
        if (State.IsFirstSession) EventManager.Fire<IAnalyticsEvent>(new FirstSessionDialogFinished(dialog.Id, _step, skipped));
        _finished!.SetResult();
    }

    private void Show()
    {
        DialogStepInfo step = _dialog!.Steps[_step];
        Sprite? background = State.SpriteSetupController.GetDialogBackgroundSpriteSetup(step.Background)?.Sprite;
        Background.Sprite = background;
        Background.Alpha = background == null ? 0 : 1;
        Arrow.Active = step.Characters.Exists(static character => character.IsActive);
        foreach (DialogStepCharInfo character in step.Characters) ShowCharacter(character);
        ActiveText.Text = State.LocaleController.Trans($"Dialog.{_dialog.Id}.Step_{_step}");
        ActiveText.VisibleWords = 0;
        DarkCanvasGroup.Alpha = 0;
        GraphicsRoot.Active = !step.Darken;
        _anim?.Kill();
        _anim = Motion.Sequence(this);
        // The dark takes .3 + 1 + .3 = 1.6 seconds. ForceFocus moves the view while the dark
        // covers it, and the graphics return before the words begin.
        if (step.Darken)
            _anim.Then(DarkCanvasGroup.FadeTo(1, DarkAppearDur)).Then(() => ForceFocus(step.Focus)).Wait(DarkInterval)
                .Then(DarkCanvasGroup.FadeTo(0, DarkAppearDur)).Then(() => GraphicsRoot.Active = true);
        else if (FindHelper(step.Focus, "Can't start focus anim - no registered helper") is { } helper)
            _anim.Then(helper.GetFocusAnim(step.Focus));
        // Added last, so that the words wait for the dark or the focus. WordCount belongs to the
        // text set above; the cast drops fractions, so 4.9 shows 4 words.
        _anim.Then(Motion.To(this, () => 0, words => ActiveText.VisibleWords = (int)words, ActiveText.WordCount, ShowAnimDuration));
    }

    private void ForceFocus(string target) => FindHelper(target, "Can't force focus - no registered helper")?.ForceFocus(target);

    /// <summary>Null for a step that has no focus, or when there is nobody who could show it.</summary>
    private static IDialogHelper? FindHelper(string target, string error)
    {
        if (target.Length == 0) return null;
        if (RunningStory.DialogHelper == null) Log.TraceError(FarmLogTag.Dialog, error);
        return RunningStory.DialogHelper;
    }

    private void ShowCharacter(DialogStepCharInfo character)
    {
        if (CharControllers.Find(place => place.Position == character.Position) is not { } found)
        {
            Log.TraceErrorFormat(FarmLogTag.Dialog, "No CharController for position '{0}'", character.Position);
            return;
        }
        found.Setup(character, State.SpriteSetupController.GetDialogCharacterSpriteSetup(character.Name));
        // With several speakers, the last in the step's list keeps the arrow.
        if (character.IsActive) Arrow.Position = found.ArrowPosition.Position;
    }
}
