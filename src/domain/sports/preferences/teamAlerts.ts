export type TeamScope = 'national' | 'club';

export interface TeamAlertSettings {
  notificationsEnabled: boolean;
  matchRemindersEnabled: boolean;
}

/** Keyed by `teamAlertSettingsKey`. */
export type TeamAlertSettingsMap = Record<string, TeamAlertSettings>;

export const DEFAULT_TEAM_ALERT_SETTINGS: Readonly<TeamAlertSettings> = {
  notificationsEnabled: true,
  matchRemindersEnabled: true,
};

export const WORLD_CUP_CLUB_TEAM_PREFIX = 'club:';
export const TEAM_ALERT_SETTINGS_PREFIX = 'team-pref:';

const ALERT_ENTRY = new RegExp(`^${TEAM_ALERT_SETTINGS_PREFIX}(.*):alerts:([01]):reminders:([01])$`);

export function teamAlertSettingsKey(scope: TeamScope, code: string): string {
  return scope === 'club' ? WORLD_CUP_CLUB_TEAM_PREFIX + code : code;
}

export function resolveTeamAlertSettings(
  settings: TeamAlertSettingsMap | null | undefined,
  scope: TeamScope,
  code: string,
): TeamAlertSettings {
  return settings?.[teamAlertSettingsKey(scope, code)] ?? { ...DEFAULT_TEAM_ALERT_SETTINGS };
}

export function encodeTeamAlertSettingsEntry(
  scope: TeamScope,
  code: string,
  settings: TeamAlertSettings,
): string {
  const switches = `alerts:${Number(settings.notificationsEnabled)}:reminders:${Number(settings.matchRemindersEnabled)}`;
  return `${TEAM_ALERT_SETTINGS_PREFIX}${teamAlertSettingsKey(scope, code)}:${switches}`;
}

export function encodeTeamAlertSettingsEntries(settings: TeamAlertSettingsMap | undefined): string[] {
  return Object.entries(settings ?? {}).map(([key, value]) =>
    key.startsWith(WORLD_CUP_CLUB_TEAM_PREFIX)
      ? encodeTeamAlertSettingsEntry('club', key.slice(WORLD_CUP_CLUB_TEAM_PREFIX.length), value)
      : encodeTeamAlertSettingsEntry('national', key, value),
  );
}

export function parseTeamAlertSettingsEntries(
  entries: readonly string[] | null | undefined,
): TeamAlertSettingsMap {
  const settings: TeamAlertSettingsMap = {};
  for (const entry of entries ?? []) {
    const [, key, alerts, reminders] = ALERT_ENTRY.exec(entry) ?? [];
    if (key === undefined) continue;
    settings[key] = { notificationsEnabled: alerts === '1', matchRemindersEnabled: reminders === '1' };
  }
  return settings;
}
