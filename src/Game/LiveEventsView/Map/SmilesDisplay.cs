namespace Tillory.Events.Map;

/// <summary>What people at a place think of the player's cooking.</summary>
public sealed class SmilesDisplay : GameComponent, IUpdate
{
    private float _timer;
    private bool _playing;

    /// <summary>Seconds between two.</summary>
    public float MinDelay { get; init; } = 1.5f;

    public float MaxDelay { get; init; } = 5;
    public required ParticleSystem Happy { get; init; }
    public required ParticleSystem Sad { get; init; }
    public required ParticleSystem HappyLoop { get; init; }

    /// <summary>They are happy from now on.</summary>
    public void StartHappyLoop()
    {
        _playing = true;
        _timer = Chance.Looks.Between(MinDelay, MaxDelay);
    }

    /// <summary>They show it clearly, once.</summary>
    public void ShowIntensive(BubbleType type)
    {
        if (type == BubbleType.Happy) Happy.Play();
        else if (type == BubbleType.Sad) Sad.Play();
    }

    public void Update()
    {
        if (!_playing) return;
        _timer -= Time.Delta;
        if (_timer > 0) return;
        _timer = Chance.Looks.Between(MinDelay, MaxDelay);
        HappyLoop.Play();
    }
}
