namespace Tillory.Engine;

/// <summary>
/// Makes voices audible. The host gives one to <see cref="Audio.Device"/>; all calls come from the frame, and none may wait or throw.
/// A voice is used again after <see cref="Stop"/> or <see cref="End"/>, with its <see cref="Voice.Handle"/> empty.
/// </summary>
public interface ISoundDevice
{
    /// <summary>The clip may soon be played: time to fetch its samples in the background.</summary>
    void Prepare(SoundClip clip);

    void Start(Voice voice);

    /// <summary>Volume, pitch or pause of a voice are different now.</summary>
    void Change(Voice voice);

    /// <summary>What is heard must be what the voice is at: after a frame that took long the device may be far ahead.</summary>
    void Align(Voice voice);

    /// <summary>Breaks the voice off.</summary>
    void Stop(Voice voice);

    /// <summary>By the game's clock the clip is over. What the device has not played yet may ring out.</summary>
    void End(Voice voice);
}
