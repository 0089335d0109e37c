/*
 * Defines the sports a member can choose and converts between a sport's id, its prefixed id in a
 * profile and the cluster built from it. The id type, the id list and the order come from the
 * catalogue. resolveSportsInterestId tells sports from other interests, which lets
 * mergeSportsInterests replace the sports and leave the rest alone.
 */
import type { Translate } from '@i18n/translationKey';

/** Sports are listed and encoded in this order. Profiles store the label, and screens show the translation. */
export const SPORTS_INTEREST_CATALOG = [
  { id: 'football_soccer', label: 'Football', icon: '⚽', translationKey: 'footballSoccer' },
  { id: 'american_football', label: 'American football', icon: '🏈', translationKey: 'americanFootball' },
  { id: 'basketball', label: 'Basketball', icon: '🏀', translationKey: 'basketball' },
  { id: 'baseball', label: 'Baseball', icon: '⚾', translationKey: 'baseball' },
  { id: 'hockey', label: 'Hockey', icon: '🏒', translationKey: 'hockey' },
  { id: 'tennis', label: 'Tennis', icon: '🎾', translationKey: 'tennis' },
  { id: 'golf', label: 'Golf', icon: '⛳', translationKey: 'golf' },
  { id: 'track_field', label: 'Track and field', icon: '🏃', translationKey: 'trackField' },
] as const;

/**
 * `as const` keeps the ids as literal types, so a new catalogue entry extends this union by
 * itself.
 */
export type SportsInterestId = (typeof SPORTS_INTEREST_CATALOG)[number]['id'];

export const SPORTS_INTEREST_IDS: readonly SportsInterestId[] = SPORTS_INTEREST_CATALOG.map(
  (sport) => sport.id,
);

const SPORTS_INTEREST_COLOR = 'rgba(34,197,94,0.2)';

/**
 * Used for both writing and reading. With another prefix, stored ids would no longer resolve, and
 * mergeSportsInterests would keep them as other interests.
 */
const PROFILE_ID_PREFIX = 'int-sport-';
const STADIUM_ICON = '🏟️';

export interface SportsInterestCluster {
  id: string;
  category: 'sports';
  label: string;
  icon: string;
  color: string;
}

export function isSportsInterestId(id: string | undefined): id is SportsInterestId {
  return SPORTS_INTEREST_IDS.some((known) => known === id);
}

export function sportsInterestProfileId(sportId: SportsInterestId): string {
  return PROFILE_ID_PREFIX + sportId;
}

/**
 * Takes both forms: 'int-sport-tennis' and 'tennis' give 'tennis'. An unknown sport gives null,
 * with or without the prefix.
 */
export function resolveSportsInterestId(id: string): SportsInterestId | null {
  const sportId = id.startsWith(PROFILE_ID_PREFIX) ? id.slice(PROFILE_ID_PREFIX.length) : id;
  return isSportsInterestId(sportId) ? sportId : null;
}

export function buildSportsInterestCluster(sportId: SportsInterestId): SportsInterestCluster {
  const sport = SPORTS_INTEREST_CATALOG.find(({ id }) => id === sportId);
  return {
    id: sportsInterestProfileId(sportId),
    category: 'sports',
    label: sport?.label ?? sportId,
    icon: sport?.icon ?? STADIUM_ICON,
    color: SPORTS_INTEREST_COLOR,
  };
}

/**
 * Accepts the id as well as the stored label, in exact spelling: 'golf' and 'Golf' are both found.
 */
export function localizeSportName(name: string, translate: Translate): string | null {
  const sport = SPORTS_INTEREST_CATALOG.find(({ id, label }) => id === name || label === name);
  return sport ? translate(`settings.sportsMatchday.sports.${sport.translationKey}`) : null;
}

/**
 * An empty array in place of null makes flatMap leave out clusters that are no sport.
 */
export function selectedSportsInterestIds(clusters: readonly { id: string }[]): SportsInterestId[] {
  return clusters.flatMap((cluster) => resolveSportsInterestId(cluster.id) ?? []);
}

/**
 * Other interests come first, in their old order. The selected sports follow in catalogue order
 * and are built anew, so the order of `selectedIds` and repeated ids in it make no difference.
 */
export function mergeSportsInterests<Cluster extends { id: string }>(input: {
  current: readonly Cluster[];
  selectedIds: readonly SportsInterestId[];
}): (Cluster | SportsInterestCluster)[] {
  return [
    ...input.current.filter((cluster) => resolveSportsInterestId(cluster.id) === null),
    ...SPORTS_INTEREST_IDS.filter((id) => input.selectedIds.includes(id)).map(buildSportsInterestCluster),
  ];
}
