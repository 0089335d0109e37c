/** The order of every list and encoding of sports. */
export const SPORTS_INTEREST_CATALOG = [
  { id: 'football_soccer', icon: '⚽', translationKey: 'footballSoccer' },
  { id: 'american_football', icon: '🏈', translationKey: 'americanFootball' },
  { id: 'basketball', icon: '🏀', translationKey: 'basketball' },
  { id: 'baseball', icon: '⚾', translationKey: 'baseball' },
  { id: 'hockey', icon: '🏒', translationKey: 'hockey' },
  { id: 'tennis', icon: '🎾', translationKey: 'tennis' },
  { id: 'golf', icon: '⛳', translationKey: 'golf' },
  { id: 'track_field', icon: '🏃', translationKey: 'trackField' },
] as const;

export type SportsInterestId = (typeof SPORTS_INTEREST_CATALOG)[number]['id'];

export const SPORTS_INTEREST_IDS: readonly SportsInterestId[] = SPORTS_INTEREST_CATALOG.map(
  (sport) => sport.id,
);

const SPORTS_INTEREST_COLOR = 'rgba(34,197,94,0.2)';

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

export function resolveSportsInterestId(id: string): SportsInterestId | null {
  const sportId = id.startsWith(PROFILE_ID_PREFIX) ? id.slice(PROFILE_ID_PREFIX.length) : id;
  return isSportsInterestId(sportId) ? sportId : null;
}

export function buildSportsInterestCluster(sportId: SportsInterestId, label: string): SportsInterestCluster {
  return {
    id: sportsInterestProfileId(sportId),
    category: 'sports',
    label,
    icon: SPORTS_INTEREST_CATALOG.find((sport) => sport.id === sportId)?.icon ?? STADIUM_ICON,
    color: SPORTS_INTEREST_COLOR,
  };
}

export function selectedSportsInterestIds(clusters: readonly { id: string }[]): SportsInterestId[] {
  return clusters.flatMap((cluster) => resolveSportsInterestId(cluster.id) ?? []);
}

/** Replaces the sports of an interest list. They always follow the other interests, in catalog order. */
export function mergeSportsInterests<Cluster extends { id: string }>(input: {
  current: readonly Cluster[];
  selectedIds: readonly SportsInterestId[];
  labels: Partial<Record<SportsInterestId, string>>;
}): (Cluster | SportsInterestCluster)[] {
  return [
    ...input.current.filter((cluster) => resolveSportsInterestId(cluster.id) === null),
    ...SPORTS_INTEREST_IDS.filter((id) => input.selectedIds.includes(id)).map((id) =>
      buildSportsInterestCluster(id, input.labels[id] ?? id),
    ),
  ];
}
