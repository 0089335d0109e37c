import { isKeyOf } from '@/core/values/read';

import { SUFFICIENT_SEARCH_HIT_COUNT } from './globalSearch';
import { asksForKindOfPlace } from './intents/placeQueries';
import { GENRES, type Subject, SUBJECTS, type Wording } from './questions/questionWords';
import type { SceneSearchParsedQuery } from './scene/parsedQuery';
import { parseSceneSearchQuery, resolveTeamLabelFromCode } from './scene/parseSceneQuery';
import type { SearchCategory } from './searchCategories';
import { joinSearchText } from './searchText';

type EventSearch = {
  query: string;
  parsed: SceneSearchParsedQuery;
  category?: SearchCategory | null;
  localHitCount: number;
};

const MIN_LENGTH = 3;
const WORDINGS = new Map<string, Wording>(Object.entries({ ...GENRES, ...SUBJECTS }));
const LANGUAGES = ['en', 'es', 'fr', 'pt'] as const;

/** What most events of a kind are called, where that is not its own name. */
const USUAL_WORDS: Partial<Record<string, string>> = { edm: 'house', running: 'run club', cycling: 'bike' };

/** The word that events of this kind are tagged with, whatever language it was asked for in. */
function tagOf(key: string): string {
  const subject: Partial<Subject> = isKeyOf(SUBJECTS, key) ? SUBJECTS[key] : {};
  return USUAL_WORDS[key] ?? (subject.categories?.[0] ?? key).replaceAll('_', ' ');
}

/** "comed(y|ians?)( nights?)?" is at its shortest "comedy". */
function shortestOf(wording: string): string {
  let [phrase = ''] = wording.split(', ');
  while (phrase.includes('('))
    phrase = phrase.replace(/\([^()]*\)\?/g, '').replace(/\(([^()|]*)[^()]*\)/g, '$1');
  return phrase
    .replace(/\[(\w)\w*\]/g, '$1')
    .replace(/\w\?/g, '')
    .replace(/ \?/g, ' ');
}

/** The same in every language, for events that have no tag: "Noche de comedia" is found by "comedy" as well. */
export function listOtherWordings(
  { genres, subjects, residualText }: SceneSearchParsedQuery,
  asked: string,
): string[] {
  const rows = [...genres, ...subjects].flatMap((key) => WORDINGS.get(key) ?? []);
  const wordings =
    rows.length > 0
      ? LANGUAGES.map((language) =>
          joinSearchText(...rows.map((row) => shortestOf(row[language])), residualText),
        )
      : [];
  // Whatever holds "musica" has been found by "music".
  return wordings.filter((wording, index) =>
    [asked, ...wordings.slice(0, index)].every((known) => !wording.includes(known)),
  );
}

/** The words that the backend looks for in events. Null when the loaded events answer the query better. */
export function resolveBackendEventSearchTerm(search: EventSearch): string | null {
  const { category, parsed } = search;
  const { intent, residualText, teamKeys, subjects, genres } = parsed;
  const query = search.query.trim();
  if ((category && category !== 'events') || query.length < MIN_LENGTH) return null;
  // Nothing is looked for but an event of this very name.
  if (parsed.policyBlocked) return parsed.normalizedQuery;

  // Of all the city's watch parties, only the first would come.
  const teams = teamKeys.map(resolveTeamLabelFromCode);
  if (intent === 'watch_party' || intent === 'team_supporter_scene')
    return joinSearchText(...teams, residualText) || 'watch party';
  if (intent === 'city_search') return null;
  // Only an event of this very name: a chef's table may also be one.
  if (asksForKindOfPlace(parsed)) return parsed.normalizedQuery;

  const subject = joinSearchText(...genres.map(tagOf), ...subjects.map(tagOf), residualText);
  if (subject.length >= MIN_LENGTH) return subject;
  // Nothing is left to look for: the query asks for anything at all.
  return intent === 'event_search' || search.localHitCount >= SUFFICIENT_SEARCH_HIT_COUNT ? null : query;
}

/** "music" for a query about nothing but music, for which places and organizers need not be asked. */
export function resolveBroadEventOnlySearchCategory(
  query: string,
  eventQuery: string | null,
): 'music' | null {
  const { subjects, genres, residualText, placeKinds } = parseSceneSearchQuery(query);
  const isMusic = subjects.join() === 'music' && genres.length + placeKinds.length === 0;
  return eventQuery && isMusic && !residualText ? 'music' : null;
}
