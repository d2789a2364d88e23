using System.Reflection.Metadata;
using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Tillory.Engine.Tests")]
// The builder checks authored texts with the reader that the game uses.
[assembly: InternalsVisibleTo("Tillory.ContentBuilder")]
[assembly: MetadataUpdateHandler(typeof(Tillory.Engine.AuthoredTypes))]
