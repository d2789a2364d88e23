namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Which of the exchange's places is near which country. Countries are named by three letters.</summary>
internal static class RegionMapping
{
    private const string Europe = """
        ALA ALB AND AUT BLR BEL BIH BGR HRV CZE DNK EST FRO FIN FRA DEU GIB GRC GGY VAT HUN ISL IRL IMN ITA JEY LVA LIE LTU LUX
        MLT MDA MCO MNE NLD MKD NOR POL PRT ROU RUS SMR SRB SVK SVN ESP SJM SWE CHE UKR GBR
        """;

    private const string America = """
        AIA ATG ARG ABW BHS BRB BLZ BMU BOL BES BVT BRA CAN CYM CHL COL CRI CUB CUW DMA DOM ECU SLV FLK GUF GRL GRD GLP GTM GUY
        HTI HND JAM MTQ MEX MSR NIC PAN PRY PER PRI BLM KNA LCA MAF SPM VCT SXM SGS SUR TTO TCA USA URY VEN VGB VIR
        """;

    private const string Asia = """
        AFG DZA ASM AGO ARM AUS AZE BHR BGD BEN BTN BWA IOT BRN BFA BDI CPV KHM CMR CAF TCD CHN CXR CCK COM COG COD COK CIV CYP
        DJI EGY GNQ ERI SWZ ETH FJI PYF ATF GAB GMB GEO GHA GUM GIN GNB HMD HKG IND IDN IRN IRQ ISR JPN JOR KAZ KEN KIR PRK KOR
        KWT KGZ LAO LBN LSO LBR LBY MAC MDG MWI MYS MDV MLI MHL MRT MUS MYT FSM MNG MAR MOZ MMR NAM NRU NPL NCL NZL NER NGA NIU
        NFK MNP OMN PAK PLW PSE PNG PHL PCN QAT REU RWA SHN WSM STP SAU SEN SYC SLE SGP SLB SOM ZAF SSD LKA SDN SYR TWN TJK TZA
        THA TLS TGO TKL TON TUN TUR TKM TUV UGA ARE UMI UZB VUT VNM WLF ESH YEM ZMB ZWE
        """;

    private static readonly Dictionary<string, EndpointRegion> Regions =
        Read(EndpointRegion.Europe, Europe).Concat(Read(EndpointRegion.America, America)).Concat(Read(EndpointRegion.Asia, Asia)).ToDictionary();

    public static bool TryGetRegion(string countryCode, out EndpointRegion region) => Regions.TryGetValue(countryCode, out region);

    private static IEnumerable<KeyValuePair<string, EndpointRegion>> Read(EndpointRegion region, string codes) =>
        codes.Split([' ', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries).Select(code => KeyValuePair.Create(code, region));
}
