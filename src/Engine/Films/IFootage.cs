namespace Tillory.Engine;

/// <summary>A film that is ready to be shown, below the object of its player.</summary>
internal interface IFootage : IDisposable
{
    /// <summary>In seconds.</summary>
    float Length { get; }

    /// <summary>The number of the picture that is seen, from 0.</summary>
    int Frame { get; }

    /// <summary>Starts what is heard.</summary>
    void Begin(SoundSource sounds);

    /// <summary>Stands as at this second, which never lies before the last one.</summary>
    /// <exception cref="InvalidDataException">The film is damaged.</exception>
    void Show(float second);
}
