using System.Reflection.Metadata;

[assembly: MetadataUpdateHandler(typeof(Tillory.Debug.Workshop))]
