using System.Numerics;

namespace Tillory.Engine;

/// <summary>A film that is ready to be shown.</summary>
internal interface IFootage : IDisposable
{
    /// <summary>In seconds.</summary>
    float Length { get; }

    /// <summary>The number of the picture that is seen, from 0.</summary>
    int Frame { get; }

    /// <summary>Starts what is heard.</summary>
    void Begin(SoundSource sounds);

    /// <summary>Stands as at this second, which never lies before the last one.</summary>
    /// <exception cref="InvalidDataException">The film is damaged there.</exception>
    void Show(float second, Rect area);

    /// <summary>Adds what the player itself has to draw.</summary>
    void Draw(DrawList list, Rect area, in Matrix3x2 world, Color color);
}
