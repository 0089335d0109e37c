/** Maps three-letter and legacy codes, which stored data and providers use, to the app's codes. */
const NATIONAL_TEAM_CODE_ALIASES = new Map(
  Object.entries({
    ALG: 'DZ',
    ARG: 'AR',
    AUS: 'AU',
    AUT: 'AT',
    BEL: 'BE',
    BIH: 'BA',
    BOS: 'BA',
    BRA: 'BR',
    CAN: 'CA',
    CIV: 'CI',
    COD: 'CD',
    COL: 'CO',
    CPV: 'CV',
    CRO: 'HR',
    CUW: 'CW',
    CZE: 'CZ',
    ECU: 'EC',
    EGY: 'EG',
    EN: 'GB-ENG',
    ENG: 'GB-ENG',
    ESP: 'ES',
    FRA: 'FR',
    GER: 'DE',
    GHA: 'GH',
    HAI: 'HT',
    IRN: 'IR',
    IRQ: 'IQ',
    JOR: 'JO',
    JPN: 'JP',
    KOR: 'KR',
    KSA: 'SA',
    MAR: 'MA',
    MEX: 'MX',
    NED: 'NL',
    NOR: 'NO',
    NZL: 'NZ',
    PAN: 'PA',
    PAR: 'PY',
    POR: 'PT',
    QAT: 'QA',
    RSA: 'ZA',
    SCO: 'GB-SCT',
    SEN: 'SN',
    SUI: 'CH',
    SWE: 'SE',
    TUN: 'TN',
    TUR: 'TR',
    URG: 'UY',
    URU: 'UY',
    USA: 'US',
    UZB: 'UZ',
    ZAF: 'ZA',
  }),
);

/**
 * Trims and uppercases first, because the map's keys are upper case: " eng " becomes "GB-ENG". A
 * code without an alias comes back in upper case, so canonical codes such as "MX" pass through
 * unchanged. Null, undefined and blank codes give "".
 */
export function canonicalNationalTeamCode(code: string | null | undefined): string {
  const upper = code?.trim().toUpperCase() ?? '';
  return NATIONAL_TEAM_CODE_ALIASES.get(upper) ?? upper;
}

/**
 * Blank codes match nothing, not even each other. Without that check, two missing codes would
 * count as the same team.
 */
export function nationalTeamCodesMatch(a: string | null | undefined, b: string | null | undefined): boolean {
  const canonical = canonicalNationalTeamCode(a);
  return canonical !== '' && canonical === canonicalNationalTeamCode(b);
}

/**
 * Both sides are made canonical, so a stored "ENG" selects "GB-ENG". `Array.from` is needed
 * because an iterable such as a Set has no `some`.
 */
export function isNationalTeamSelected(code: string, selectedCodes: Iterable<string>): boolean {
  return Array.from(selectedCodes).some((selected) => nationalTeamCodesMatch(code, selected));
}
