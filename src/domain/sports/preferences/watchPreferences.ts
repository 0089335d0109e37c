export interface WorldCupWatchPreferences {
  showWatchPartiesNearMe: boolean;
  showFanZonesAndPublicViews: boolean;
  matchAlertsAndUpdates: boolean;
  countrySupporterScenes: boolean;
}

export type WorldCupPreferenceKey = keyof WorldCupWatchPreferences;

export const DEFAULT_WORLD_CUP_WATCH_PREFERENCES: Readonly<WorldCupWatchPreferences> = {
  showWatchPartiesNearMe: true,
  showFanZonesAndPublicViews: true,
  matchAlertsAndUpdates: true,
  countrySupporterScenes: true,
};

export const worldCupPreferenceOptions: readonly { key: WorldCupPreferenceKey; label: string }[] = [
  { key: 'showWatchPartiesNearMe', label: 'Watch parties near me' },
  { key: 'showFanZonesAndPublicViews', label: 'Fan zones and public viewings' },
  { key: 'matchAlertsAndUpdates', label: 'Match alerts and updates' },
  { key: 'countrySupporterScenes', label: 'Country supporter scenes' },
];

export const WORLD_CUP_PREF_PREFIX = 'pref:';

export function encodeWorldCupPreferenceEntry(key: string, enabled: boolean): string {
  return `${WORLD_CUP_PREF_PREFIX}${key}:${Number(enabled)}`;
}

export function parseWorldCupPreferenceEntries(
  entries: readonly string[] | null | undefined,
): Record<string, boolean> {
  const preferences: Record<string, boolean> = {};
  for (const entry of entries ?? []) {
    if (!entry.startsWith(WORLD_CUP_PREF_PREFIX)) continue;
    const rest = entry.slice(WORLD_CUP_PREF_PREFIX.length);
    const colon = rest.lastIndexOf(':');
    if (colon > 0) preferences[rest.slice(0, colon)] = rest.slice(colon + 1) !== '0';
  }
  return preferences;
}
