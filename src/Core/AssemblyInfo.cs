using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Tillory.Core.Tests")]
