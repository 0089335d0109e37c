import { isKeyOf } from '@/core/values/read';

import { SUFFICIENT_SEARCH_HIT_COUNT } from './globalSearch';
import { asksForKindOfPlace } from './intents/placeQueries';
import { type Wording } from './questions/questionWords';
import { GENRES, type Subject, SUBJECTS } from './questions/subjectWords';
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

/** The word that events about a subject usually contain, if it isn't the subject's own name. */
const USUAL_WORDS: Partial<Record<string, string>> = { edm: 'house', running: 'run club', cycling: 'bike' };

/** Events are tagged in English, whatever the language of the query. */
function tagOf(key: string): string {
  const subject: Partial<Subject> = isKeyOf(SUBJECTS, key) ? SUBJECTS[key] : {};
  return USUAL_WORDS[key] ?? (subject.categories?.[0] ?? key).replaceAll('_', ' ');
}

/** Returns the shortest phrase that a pattern matches. For example, "comed(y|ians?)( nights?)?" gives "comedy". */
function shortestOf(wording: string): string {
  let [phrase = ''] = wording.split(', ');
  while (phrase.includes('('))
    phrase = phrase.replace(/\([^()]*\)\?/g, '').replace(/\(([^()|]*)[^()]*\)/g, '$1');
  return phrase
    .replace(/\[(\w)\w*\]/g, '$1')
    .replace(/\w\?/g, '')
    .replace(/ \?/g, ' ');
}

/**
 * Returns the search in all languages, to find events without tags. For example, a search for "comedy" then also finds
 * "Noche de comedia".
 */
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
  // Skip a wording that contains an earlier one. For example, a search for "music" already finds "musica".
  return wordings.filter((wording, index) =>
    [asked, ...wordings.slice(0, index)].every((known) => !wording.includes(known)),
  );
}

/** Null if the backend needn't search for events. */
export function resolveBackendEventSearchTerm(search: EventSearch): string | null {
  const { category, parsed } = search;
  const { intent, residualText, teamKeys, subjects, genres } = parsed;
  const query = search.query.trim();
  if ((category && category !== 'events') || query.length < MIN_LENGTH) return null;
  // Search for the whole query, because a blocked query may also be the name of an event.
  if (parsed.policyBlocked) return parsed.normalizedQuery;

  // Search by the team's name. A search for all watch parties returns only the first ones, which may leave out this
  // team.
  const teams = teamKeys.map(resolveTeamLabelFromCode);
  if (intent === 'watch_party' || intent === 'team_supporter_scene')
    return joinSearchText(...teams, residualText) || 'watch party';
  if (intent === 'city_search') return null;
  // This query asks for places. But a phrase such as "chef's table" may also be the name of an event, so search for the
  // whole phrase.
  if (asksForKindOfPlace(parsed)) return parsed.normalizedQuery;

  const subject = joinSearchText(...genres.map(tagOf), ...subjects.map(tagOf), residualText);
  if (subject.length >= MIN_LENGTH) return subject;
  // The query has no subject. Skip the backend if the query asks for any event, as in "things to do", or if enough
  // loaded events match.
  return intent === 'event_search' || search.localHitCount >= SUFFICIENT_SEARCH_HIT_COUNT ? null : query;
}

/** Returns "music" if the query asks only for music. Places and organizers needn't be searched then. */
export function resolveBroadEventOnlySearchCategory(
  query: string,
  eventQuery: string | null,
): 'music' | null {
  const { subjects, genres, residualText, placeKinds } = parseSceneSearchQuery(query);
  const isMusic = subjects.join() === 'music' && genres.length + placeKinds.length === 0;
  return eventQuery && isMusic && !residualText ? 'music' : null;
}
