import { hasTranslation, t as translate } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import { capitalize } from '@/core/text/words';
import { shortCityLabel } from '@/domain/geography/geographyLabels';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';

import { isCategoryPlaceSearchQuery } from '../intents/placeQueries';
import { replacePhrase } from '../questions/readQuestion';
import type { SceneSearchParsedQuery } from './parsedQuery';
import { resolveTeamLabelFromCode } from './parseSceneQuery';
import { SCENE_SEARCH_SAFE_ALTERNATIVES } from './peoplePolicy';
import type { SceneSearchGroupId } from './sceneGroups';
import type { SceneSearchLocation } from './sceneScopeMatching';
import type { SceneSearchReason } from './scoreBreakdown';

export type SceneSearchEmptyCopy = {
  title: string;
  body: string;
  suggestExpandRadius: boolean;
};

export type SceneSearchEmptyActions = {
  broadenSearch: boolean;
  searchNearby: boolean;
  requestScene: boolean;
  requestPlace: boolean;
  broadenQuery: string;
  nearbyQuery: string;
};

const GENERAL_MATCH_CONFIDENCE = 0.55;
const PLACE_WORDS = /\b(?:bars?|venue|club|rooftop|place)\b/i;
const SUFFIXED_TIMES = ['tonight', 'today', 'tomorrow'] as const;

export function nameSearchedCity(
  { locationMode, cityName }: SceneSearchLocation,
  t: Translate,
  unknown = t('sceneSearch.defaultCity'),
): string {
  if (locationMode === 'global') return t('sceneSearch.everywhere');
  return localizeStoredCityName(shortCityLabel(cityName), null, t) || unknown;
}

function teamOf({ teamKeys }: SceneSearchParsedQuery, t: Translate): string {
  const team = resolveTeamLabelFromCode(teamKeys[0] ?? '');
  return team ? localizeTeamName(team, t) : t('sceneSearch.defaultTeam');
}

/** Returns the genre's own name if there is no translation, since most genres have the same name in all languages. */
function nameGenre(genre: string, t: Translate): string {
  const key = `sceneSearch.genreNames.${genre}`;
  return hasTranslation(key) ? t(key) : capitalize(genre.replaceAll('_', ' '));
}

export function formatSceneSearchInterpretedLabel(
  parsed: SceneSearchParsedQuery,
  location: SceneSearchLocation,
  t: Translate = translate,
): string | null {
  const { intent, timeFilter, locationMode, genres } = parsed;
  if (!parsed.normalizedQuery) return null;
  if (locationMode === 'near_me' && location.needsLocationSetup)
    return t('sceneSearch.interpreted.locationSetupNearMe');

  const city = nameSearchedCity(location, t, t('sceneSearch.defaultArea'));
  if (locationMode === 'near_me' && location.source === 'travel_mode' && !location.coordinates)
    return t('sceneSearch.nearMeNotice.usingDefaultCity', { city });

  const suffix = SUFFIXED_TIMES.find((time) => time === timeFilter) ?? 'none';
  const values = { city, timeSuffix: t(`sceneSearch.timeSuffix.${suffix}`) };
  if (intent === 'team_supporter_scene' && parsed.teamKeys.length > 0)
    return t('sceneSearch.interpreted.teamSupporterScene', { ...values, team: teamOf(parsed, t) });
  if (intent === 'sports') return t('sceneSearch.interpreted.sports', values);
  if (intent === 'watch_party') return t('sceneSearch.interpreted.watchParty', values);
  if (intent === 'nightlife') {
    const timeSuffix = timeFilter === 'now' ? t('sceneSearch.timeSuffix.now') : values.timeSuffix;
    return t('sceneSearch.interpreted.nightlife', { ...values, timeSuffix });
  }
  if (intent === 'music' && genres[0]) {
    return t('sceneSearch.interpreted.musicGenre', { ...values, genre: nameGenre(genres[0], t) });
  }
  if (intent === 'music') return t('sceneSearch.interpreted.music', values);
  if (timeFilter !== 'none') {
    return t('sceneSearch.interpreted.timeFilter', {
      city,
      timeFilter: t(`sceneSearch.timeFilterLabel.${timeFilter}`),
    });
  }
  return parsed.confidence >= GENERAL_MATCH_CONFIDENCE
    ? t('sceneSearch.interpreted.generalMatches', { city })
    : null;
}

function emptyTopicOf(parsed: SceneSearchParsedQuery) {
  const { intent } = parsed;
  if (isCategoryPlaceSearchQuery(parsed.normalizedQuery)) return 'venueCategory';
  if (intent === 'team_supporter_scene' && parsed.teamKeys.length > 0) return 'teamSupporter';
  if (intent === 'nightlife' && parsed.timeFilter === 'tonight') return 'nightlifeTonight';
  if (intent === 'sports' || intent === 'music') return intent;
  return intent === 'watch_party' ? 'watchParty' : 'generic';
}

export function getSceneSearchPolicyRedirectCopy(t: Translate = translate) {
  return { title: t('sceneSearch.policyRedirectTitle'), body: t('sceneSearch.policyRedirectBody') };
}

export function getSceneSearchEmptyCopy(
  {
    parsed,
    location,
    query = parsed.normalizedQuery,
    hasClosest = false,
  }: {
    parsed: SceneSearchParsedQuery;
    location: SceneSearchLocation;
    query?: string;
    /** If true, similar events are shown below. So the text must not say that there is nothing. */
    hasClosest?: boolean;
  },
  t: Translate = translate,
): SceneSearchEmptyCopy {
  if (parsed.locationMode === 'near_me' && location.needsLocationSetup) {
    return {
      title: t('sceneSearch.empty.locationTitle'),
      body: t('sceneSearch.empty.locationBody'),
      suggestExpandRadius: false,
    };
  }
  if (parsed.policyBlocked) return { ...getSceneSearchPolicyRedirectCopy(t), suggestExpandRadius: false };

  const topic = hasClosest ? 'closest' : emptyTopicOf(parsed);
  const values = {
    query,
    city: nameSearchedCity(location, t),
    team: teamOf(parsed, t),
  };
  return {
    title: t(`sceneSearch.empty.${topic}Title`, values),
    body: t(`sceneSearch.empty.${topic}Body`, values),
    suggestExpandRadius: true,
  };
}

export function getSceneSearchBroadenQuery(
  query: string,
  { timeFilter }: SceneSearchParsedQuery,
  t: Translate = translate,
): string {
  const tonight = t('sceneSearch.timeFilterLabel.tonight');
  const eventsTonight = t('sceneSearch.safeAlternatives.eventsTonight');
  switch (timeFilter) {
    case 'tonight':
      return replacePhrase(query, timeFilter, '') || t('home.searchOverlay.sections.event');
    case 'now':
    case 'this_weekend': {
      const broader = replacePhrase(query, timeFilter, tonight);
      return broader === tonight ? eventsTonight : broader;
    }
    default:
      return eventsTonight;
  }
}

export function resolveSceneSearchEmptyActions(
  parsed: SceneSearchParsedQuery,
  query: string,
  t: Translate = translate,
): SceneSearchEmptyActions {
  const typed = query.trim();
  const isPlaceLike =
    parsed.intent === 'venue_search' ||
    parsed.intent === 'city_search' ||
    parsed.vibes.includes('rooftop') ||
    PLACE_WORDS.test(parsed.normalizedQuery);
  return {
    broadenSearch: parsed.timeFilter !== 'none' || parsed.intent !== 'general',
    searchNearby: parsed.locationMode !== 'near_me',
    requestScene: !isPlaceLike,
    requestPlace: isPlaceLike && !isCategoryPlaceSearchQuery(query),
    broadenQuery: getSceneSearchBroadenQuery(typed, parsed, t),
    nearbyQuery: parsed.locationMode === 'near_me' ? typed : t('sceneSearch.nearMe', { topic: typed }),
  };
}

export function getSceneSearchGroupTitle(group: SceneSearchGroupId, t: Translate = translate): string {
  return t(`sceneSearch.groups.${group}`);
}

export function getSceneSearchReasonChipLabel(reason: SceneSearchReason, t: Translate = translate): string {
  return t(`sceneSearch.reasons.${reason}`);
}

export function getSceneSearchSafeAlternatives(t: Translate = translate): { label: string; query: string }[] {
  return SCENE_SEARCH_SAFE_ALTERNATIVES.map((id) => {
    const label = t(`sceneSearch.safeAlternatives.${id}`);
    return { label, query: label };
  });
}
