/**
 * Defines who appears in the sample world: members grouped by city, and the stage names of
 * organizers and artists. Members are derived from short name lists, while the public names are
 * constant tuples from which the name types follow, so that other tables can be checked against
 * them. Order carries meaning throughout, because loaders pick people by position.
 */
export interface SampleMember {
  handle: string;
  name: string;
  cityKey: string;
}

/**
 * The names are split at a comma followed by one space, so that separator must stay exact.
 */
const NAMES_BY_CITY: Record<string, string> = {
  'nyc-new-jersey':
    'Maya Okafor, Jonah Feld, Priya Raman, Theo Castellano, Imani Brooks, Lucas Ferreira, Hana Sato, Marcus Bell, Noor Haddad, Elena Petrova, Andre Baptiste, Sasha Lindqvist, Kofi Mensah, Wren Gallagher, Rafael Duarte, Yuna Park, Omar Siddiqui, Tess Whitlock',
  miami:
    'Diego Navarro, Camila Restrepo, Mateo Quintero, Valentina Cruz, Jules Pierre, Bianca Moreira, Nico Alvarado, Daniela Soto, Isaiah Rolle, Paloma Vega, Thiago Lima, Renata Ibarra',
  toronto: 'Chloe Tremblay, Arjun Gill, Amara Diallo, Felix Gagnon, Mina Farahani',
  'mexico-city': 'Ximena Robles, Emilio Salgado, Itzel Montoya, Santiago Leal',
  'los-angeles': 'Devon Marsh, Lola Arriaga, Kenji Mori',
  chicago: 'Nadia Kowalski, Miles Turner',
};

/**
 * The handle is everything before the first space in lower case: "Omar Siddiqui" becomes omar.
 * Other modules find a member by handle alone, so a first name may occur only once across all
 * cities.
 */
export const SAMPLE_MEMBERS: readonly SampleMember[] = Object.entries(NAMES_BY_CITY).flatMap(
  ([cityKey, names]) =>
    names.split(', ').map((name) => ({ handle: name.replace(/ .*/, '').toLowerCase(), name, cityKey })),
);

/**
 * loadVenues hands out operators by position, so inserting a name in the middle shifts the venues
 * of those after it.
 */
export const ORGANIZER_NAMES = [
  'Night Shift Collective',
  'Sobremesa Club',
  'Low Tide Presents',
  'Good Neighbor Society',
  'Twelfth Player',
  'Paper Lantern Arts',
  'Casa Ritmo',
  'Early Bird Athletics',
  'Northern Static',
  'Second Helping',
  'Velvet Hour',
  'Open Window Projects',
] as const;

export type OrganizerName = (typeof ORGANIZER_NAMES)[number];

/** DJs. */
export const SELECTORS = [
  'Luna Marea',
  'Nico Solano',
  'Kairo Bloom',
  'Neon Almanac',
  'Sister Meridian',
  'Zuri Lake',
] as const;

export const TERRACE_SELECTORS = [
  'Patio Radio',
  'Las Primas',
  'Coral & Clay',
  'Sunday Dial',
  'Mango Static',
  'The Slow Elevators',
] as const;

export const BANDS = [
  'Odessa Gray',
  'The Quiet Ferries',
  'Velvet Orchard',
  'Juniper Vale',
  'Los Faros del Sur',
  'Copper Saints',
] as const;

export const JAZZ_MUSICIANS = [
  'Ada Winterbourne',
  'Marlowe Finch',
  'Tomás Aurelio',
  'Ines Calloway',
  'Theodora Quill',
  'Silas Monroe',
] as const;

/**
 * The spread keeps the literal names, so ArtistName is a union of all 24 and not just string.
 */
export const ARTIST_NAMES = [...SELECTORS, ...TERRACE_SELECTORS, ...BANDS, ...JAZZ_MUSICIANS] as const;

export type ArtistName = (typeof ARTIST_NAMES)[number];
