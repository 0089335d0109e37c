export interface SampleMember {
  handle: string;
  name: string;
  cityKey: string;
}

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

/** A member's handle is their first name. */
export const SAMPLE_MEMBERS: readonly SampleMember[] = Object.entries(NAMES_BY_CITY).flatMap(
  ([cityKey, names]) =>
    names.split(', ').map((name) => ({ handle: name.replace(/ .*/, '').toLowerCase(), name, cityKey })),
);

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

export const ARTIST_NAMES = [
  'Luna Marea',
  'The Quiet Ferries',
  'Odessa Gray',
  'Nico Solano',
  'Velvet Orchard',
  'Juniper Vale',
  'Kairo Bloom',
  'Los Faros del Sur',
  'Ada Winterbourne',
  'Marlowe Finch',
  'Sister Meridian',
  'Tomás Aurelio',
  'Neon Almanac',
  'Zuri Lake',
  'Copper Saints',
  'Ines Calloway',
] as const;
