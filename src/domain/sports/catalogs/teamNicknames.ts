import { anyPhrase } from '@/domain/search/searchText';

import { readTeams } from './teamSearch';

/**
 * Spanish, French and Portuguese names of league teams, in folded form. Leaves out names such as "tigres", which
 * usually mean a soccer club.
 */
// prettier-ignore
const NICKNAMES: Readonly<Record<string, string>> = {
  // American football
  acereros: 'steelers', aguilas: 'eagles', aigles: 'eagles', aguias: 'eagles', bengalies: 'bengals', bucaneros: 'buccaneers',
  cargadores: 'chargers', carneros: 'rams', cuervos: 'ravens', corvos: 'ravens', delfines: 'dolphins', dauphins: 'dolphins',
  golfinhos: 'dolphins', empacadores: 'packers', gigantes: 'giants', geants: 'giants', halcones: 'falcons', faucons: 'falcons',
  'halcones marinos': 'seahawks', jaguares: 'jaguars', jefes: 'chiefs', leones: 'lions', osos: 'bears', panteras: 'panthers',
  patriotas: 'patriots', patriotes: 'patriots', potros: 'colts', texanos: 'texans', titanes: 'titans', vaqueros: 'cowboys',
  vikingos: 'vikings',
  // Basketball
  celtas: 'celtics', guerreros: 'warriors', guerriers: 'warriors', toros: 'bulls', taureaux: 'bulls',
  // Baseball
  'medias rojas': 'red sox', 'medias blancas': 'white sox', angelinos: 'angels', azulejos: 'blue jays',
  bravos: 'braves', cachorros: 'cubs', cardenales: 'cardinals', cerveceros: 'brewers', marineros: 'mariners',
  nacionales: 'nationals', piratas: 'pirates', rojos: 'reds', yanquis: 'yankees',
  // Hockey
  canadien: 'canadiens', habs: 'canadiens', pingouins: 'penguins', pinguinos: 'penguins', senateurs: 'senators',
  'feuilles d erable': 'maple leafs',
};
const ANY_NICKNAME = anyPhrase(Object.keys(NICKNAMES), 'g');

/** Words that ask for a kind of game or for its result. "Casa" must follow the team, since "Casa Toros" may be a place. */
const ABOUT_GAMES =
  /^(?:did|scores?|marcador|resultados?|resultats?|placar) | (?:home|away|msg|win|won|scores?|results?|casa|fuera|domicile|fora)\b/g;

/**
 * Translates "gigantes" to "giants", and shortens "lakers home" to "lakers", but only if nothing except team names
 * remains.
 */
export function translateTeamNames(text: string): string {
  const translated = text.replace(ABOUT_GAMES, '').replace(ANY_NICKNAME, (name) => NICKNAMES[name] ?? name);
  return readTeams(translated).length > 0 ? translated : text;
}
