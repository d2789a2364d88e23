using Tillory.Engine;

namespace Tillory.Common;

/// <summary>Through this the game plays its sounds.</summary>
public static class SoundHelper
{
    private static SoundSource? _ui;

    /// <summary>Sounds of windows and buttons, which go on while a level is paused.</summary>
    public static void PlayUi(SoundClip clip)
    {
        if (!_ui.IsAlive())
        {
            var node = new Node("[UiSounds]");
            node.Keep();
            _ui = node.Add(new SoundSource { IgnoresPause = true }) as SoundSource;
        }
        _ui!.PlayOnce(clip);
    }
}
