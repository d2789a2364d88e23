using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Tillory.Debug")]
[assembly: InternalsVisibleTo("Tillory.Game.Tests")]
[assembly: InternalsVisibleTo("Tillory.Bench")]
