import { foldText } from '@/core/text/fold';

import { SUFFICIENT_SEARCH_HIT_COUNT } from './globalSearch';
import type { SceneSearchIntentKind } from './scene/parsedQuery';
import { parseSceneSearchQuery, resolveTeamLabelFromCode } from './scene/parseSceneQuery';
import type { SearchCategory } from './searchCategories';
import { joinSearchText } from './searchText';

type EventSearch = {
  query: string;
  category?: SearchCategory | null;
  policyBlocked?: boolean;
  /** The words that no rule knows. */
  residualText: string;
  intent?: SceneSearchIntentKind | null;
  genres: readonly string[];
  teamKeys?: readonly string[];
  localHitCount: number;
};

const MIN_LENGTH = 3;
const MUSIC = /\b(?:musica?|conciertos?|concerts?)\b/;
const SPORTS = /\b(?:deportes|sports)\b/;
const MUSIC_FILLER = /\b(?:shows?|gigs?|sets?|in|en|a|de|du|da|do|city|ciudad|this|este|esta|ce|near|me)\b/g;
const LINKING_START = /^(?:at|in|en|a|à)\s+/i;

const spacedGenre = (genre: string) => (genre === 'house' ? 'house music' : genre.replaceAll('_', ' '));

/** The words that the backend looks for in events. Null when the loaded events answer the query better. */
export function resolveBackendEventSearchTerm(search: EventSearch): string | null {
  const { category, intent } = search;
  const query = search.query.trim();
  if (search.policyBlocked || (category && category !== 'events') || query.length < MIN_LENGTH) return null;

  const folded = foldText(query);
  const residual = search.residualText.trim().replace(LINKING_START, '').trim();
  const subject = residual.length >= MIN_LENGTH ? residual : null;
  if (intent === 'music' || MUSIC.test(folded)) {
    const genre = search.genres[0];
    if (!genre) return subject ?? 'music';
    const isAboutMore = subject !== null && subject.replace(MUSIC_FILLER, '').trim() !== '';
    return isAboutMore ? `${spacedGenre(genre)} ${subject}` : spacedGenre(genre);
  }
  if (intent === 'sports' || SPORTS.test(folded)) return subject ?? 'sports';
  if (intent === 'nightlife') return subject ?? 'party';
  // Of all the city's watch parties, only the first would come.
  const teams = search.teamKeys?.map(resolveTeamLabelFromCode) ?? [];
  if (intent === 'watch_party' || intent === 'team_supporter_scene')
    return joinSearchText(...teams, search.residualText) || 'watch party';
  if (intent === 'venue_search' || intent === 'city_search') return null;
  if (subject) return subject;
  // Nothing is left to look for: the query asks for anything at all.
  return intent === 'event_search' || search.localHitCount >= SUFFICIENT_SEARCH_HIT_COUNT ? null : query;
}

/** "music" for a query about nothing but music, for which places and organizers need not be asked. */
export function resolveBroadEventOnlySearchCategory(
  query: string,
  eventQuery: string | null,
): 'music' | null {
  const { intent, genres, residualText } = parseSceneSearchQuery(query);
  return eventQuery && intent === 'music' && genres.length === 0 && !residualText ? 'music' : null;
}
