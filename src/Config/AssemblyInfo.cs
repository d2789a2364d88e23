using System.Reflection.Metadata;

[assembly: MetadataUpdateHandler(typeof(Tillory.Context.ConfigRecords))]
