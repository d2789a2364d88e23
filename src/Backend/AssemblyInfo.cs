using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Tillory.Backend.Tests")]
