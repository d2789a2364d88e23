using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Tillory.Engine.Tests")]
