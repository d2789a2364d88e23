using System.Reflection.Metadata;

[assembly: MetadataUpdateHandler(typeof(Tillory.Engine.AuthoredTypes))]
