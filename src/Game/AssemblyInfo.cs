using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Tillory.Game.Tests")]
