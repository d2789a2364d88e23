using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Tillory.Analytics.Tests")]
