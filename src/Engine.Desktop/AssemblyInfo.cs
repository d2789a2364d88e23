using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Tillory.Bench")]
