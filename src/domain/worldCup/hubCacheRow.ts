export const HUB_SECTIONS = ['country_hub', 'match_watch', 'hot_scene', 'hero_alert'] as const;

/** An entry that editors add to the tournament's lists, for one city or for all. */
export interface WorldCupHubCacheRow {
  id: string;
  cityKey: string | null;
  section: (typeof HUB_SECTIONS)[number];
  /** "wc2026-" followed by the match's number in three digits. */
  matchId: string | null;
  teamCode: string | null;
  placeId: string | null;
  eventId: string | null;
  title: string | null;
  subtitle: string | null;
  score: number | null;
  reason: string | null;
  energyLabel: string | null;
  rank: number | null;
  adminBoost: number | null;
}

export function isBackedHubRow({ placeId, eventId }: WorldCupHubCacheRow): boolean {
  return Boolean(placeId ?? eventId);
}
