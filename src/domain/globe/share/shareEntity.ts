/*
 * Builds the title, texts and link for sharing one city or a collection of cities from the globe.
 * A single city takes its own short path. For the other modes, `describeCollection` supplies the
 * wording, while `buildGlobeShareEntity` limits the names, settles the city keys and adds them to
 * the link. The keys and the mode use the parameter names that `sharedGlobeLinks` reads, so the
 * two sides must change together.
 */
import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';
import { MAX_SHARED_GLOBE_CITIES, parseSharedGlobeCityKeys } from '@/domain/globe/sharedGlobeLinks';
import type { ShareEntity } from '@/domain/share/shareEntity';
import { buildMyScenesShareUrl } from '@/domain/share/shareUrls';

import { formatCitiesLabel } from '../bubbles/countLabels';
import { resolveSharedGlobeCityKeys } from './shareCities';

type GlobeShareMode = 'city' | 'tonight' | 'public_cities' | 'my_scenes';

export type GlobeShareInput = {
  mode: GlobeShareMode;
  cityNames: readonly string[];
  /**
   * Replaces the lookup by name. An empty array also prevents that lookup, and the link then has
   * no `cityKeys` parameter.
   */
  cityKeys?: readonly string[];
  /** Only for the mode "city". */
  cityKey?: string;
  /** This field and the next two are shared only in the mode "my_scenes". */
  username?: string | null;
  userId?: string | null;
  displayName?: string | null;
};

const APP_NAME = 'Oravine';
const SEPARATOR = ' · ';

/**
 * Skips empty and undefined values, encodes the others and continues an existing query with "&".
 * For example, the keys "miami|toronto" become `cityKeys=miami%7Ctoronto`. Parameter names are not
 * encoded, so they must be plain.
 */
function appendQuery(url: string, values: Record<string, string | undefined>): string {
  const query = Object.entries(values)
    .flatMap(([name, value]) => (value ? `${name}=${encodeURIComponent(value)}` : []))
    .join('&');
  return query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url;
}

function buildCityEntity(name: string | undefined, cityKey: string | undefined): ShareEntity {
  const title = name ?? APP_NAME;
  return {
    entityType: 'scene_collection',
    collectionKind: 'city',
    entityId: `globe-city-${cityKey ?? title}`,
    title,
    description: title,
    locationLabel: name,
    canonicalUrl: appendQuery(buildMyScenesShareUrl({ cityNames: name ? [name] : [] }), { cityKey }),
  };
}

/**
 * The caller has already dealt with "city", so whatever passes both checks is "my_scenes". Only
 * that last result contains the username and display name.
 */
function describeCollection({ mode, username, displayName }: GlobeShareInput, cities: string | undefined) {
  if (mode === 'tonight') {
    return {
      collectionKind: 'tonight',
      entityId: 'globe-tonight',
      title: t('share.myScenes.tonightTitle'),
      description: [t('share.myScenes.tonightDescription'), cities].filter(Boolean).join(SEPARATOR),
    } as const;
  }
  if (mode === 'public_cities') {
    const title = t('share.myScenes.collectionTitle');
    return {
      collectionKind: 'public',
      entityId: 'globe-public-cities',
      title,
      description: cities ?? title,
    } as const;
  }

  const name = trimToNull(displayName);
  return {
    collectionKind: 'personal',
    entityId: 'globe-my-scenes',
    title: name ? t('share.myScenes.personalTitle', { name }) : t('share.myScenes.personalFallback'),
    description: cities
      ? t('share.myScenes.personalDescription', { cities })
      : t('share.myScenes.personalDescriptionEmpty'),
    username: username ?? null,
    displayName: name,
  } as const;
}

export function buildGlobeShareEntity(input: GlobeShareInput): ShareEntity {
  const { mode, username, userId } = input;
  // Blanks are removed first, so that they don't use up the limit and the mode "city" gets a real
  // name at index 0.
  const cityNames = input.cityNames.filter(Boolean).slice(0, MAX_SHARED_GLOBE_CITIES);
  if (mode === 'city') return buildCityEntity(cityNames[0], input.cityKey);

  // Supplied keys go through the link parser, so the link holds only keys that it will accept when
  // opened: well-formed, without duplicates, and 8 at most.
  const cityKeys = input.cityKeys
    ? parseSharedGlobeCityKeys(input.cityKeys.join('|'))
    : resolveSharedGlobeCityKeys(cityNames);
  const cities = cityNames.join(SEPARATOR) || undefined;
  // The username and user id are passed on only for "my_scenes", because the other modes must not
  // show who shared the link.
  const link = buildMyScenesShareUrl(mode === 'my_scenes' ? { cityNames, username, userId } : { cityNames });

  return {
    entityType: 'scene_collection',
    ...describeCollection(input, cities),
    subtitle: cities,
    locationLabel: cities,
    socialMetadata: { category: formatCitiesLabel(cityNames.length) || undefined },
    canonicalUrl: appendQuery(link, {
      cityKeys: cityKeys.join('|'),
      mode: mode === 'tonight' ? mode : undefined,
    }),
  };
}
