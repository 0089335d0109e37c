/*
 * Holds the default notification settings, merges in those stored with the account and decides
 * whether quiet hours are on. The defaults object is the model for the rest: the settings type,
 * the set of accepted keys and the expected type of a value are all taken from it. A setting added
 * there is therefore accepted from the account too.
 */
import { currentTime } from '@/core/time/clock';
import type { Instant } from '@/core/time/instants';
import { getZonedParts } from '@/core/time/zones';
import { clamp } from '@/core/values/numbers';
import { isFiniteNumber, isRecord } from '@/core/values/read';

export const DEFAULT_QUIET_HOURS_START_MINUTES = 22 * 60;
export const DEFAULT_QUIET_HOURS_END_MINUTES = 8 * 60;
/**
 * Minutes of the day run from 0 to 1439, so 24:00 is not a valid time.
 */
const LAST_MINUTE = 24 * 60 - 1;

export const defaultNotificationSettings = {
  invites: true,
  savedEventUpdates: true,
  reminders: true,
  /** The backend stores this apart from the other settings. */
  pushNotifications: false,
  worldCupAlerts: true,
  superBowlAlerts: true,
  majorEventAlerts: true,
  teamMatchReminders: true,
  eventReminders: true,
  nearbyLiveScenes: true,
  rsvpActivity: true,
  followers: true,
  dmMessages: true,
  commentsReactions: true,
  appUpdates: true,
  socialActivity: true,
  worldCupMatchAlerts: true,
  travelCityAlerts: true,
  travelCityOnlyMode: false,
  followingActivity: true,
  pulseAlerts: true,
  ownedEventAlerts: true,
  verificationUpdates: true,
  promotionalAlerts: false,
  holidayAlerts: true,
  quietHoursEnabled: false,
  /** In minutes after midnight. */
  quietHoursStartMinutes: DEFAULT_QUIET_HOURS_START_MINUTES,
  /** In minutes after midnight. This minute is no longer quiet. */
  quietHoursEndMinutes: DEFAULT_QUIET_HOURS_END_MINUTES,
};

export type NotificationSettings = typeof defaultNotificationSettings;
// The same object is shared by all importers, and freezing it keeps one of them from changing the
// defaults for the others.
Object.freeze(defaultNotificationSettings);

/**
 * Picks the keys whose value is a boolean, so the compiler rejects quietHoursStartMinutes in the
 * list of switches below.
 */
type SwitchKey = {
  [Key in keyof NotificationSettings]: NotificationSettings[Key] extends boolean ? Key : never;
}[keyof NotificationSettings];

export const notificationSettingsFields = [
  { key: 'pushNotifications', label: 'Push Notifications' },
  { key: 'worldCupAlerts', label: 'Matchday Alerts' },
  { key: 'majorEventAlerts', label: 'Major Event Announcements' },
  { key: 'holidayAlerts', label: 'Holiday Plans' },
  { key: 'teamMatchReminders', label: 'Team Match Reminders' },
  { key: 'eventReminders', label: 'Event Reminders' },
  { key: 'nearbyLiveScenes', label: 'Nearby Live Highlights' },
  { key: 'rsvpActivity', label: 'RSVP Activity' },
  { key: 'followers', label: 'Followers' },
  { key: 'dmMessages', label: 'Messages' },
  { key: 'commentsReactions', label: 'Comments & Reactions' },
  { key: 'appUpdates', label: 'App Updates' },
  { key: 'promotionalAlerts', label: 'Tips & Suggestions' },
  { key: 'quietHoursEnabled', label: 'Quiet Hours (Suggestions)' },
] as const satisfies readonly { key: SwitchKey; label: string }[];

/**
 * Object.hasOwn ignores inherited names, so a stored key such as 'toString' is not taken for a
 * setting.
 */
const isSettingKey = (key: string): key is keyof NotificationSettings =>
  Object.hasOwn(defaultNotificationSettings, key);

function isUsable(key: keyof NotificationSettings, value: unknown): boolean {
  if (typeof defaultNotificationSettings[key] === 'boolean') return typeof value === 'boolean';
  // A setting that is not a switch is taken to be a minute of the day. A new number with another
  // range, or a text setting, would need its own check here.
  return typeof value === 'number' && Number.isInteger(value) && value >= 0 && value <= LAST_MINUTE;
}

/**
 * Returns null when the account holds nothing usable, so the caller can tell that apart from a
 * merge. Otherwise a new object is returned and 'local' stays unchanged.
 */
export function mergeCloudNotificationSettings(
  cloud: unknown,
  local: NotificationSettings,
): NotificationSettings | null {
  if (!isRecord(cloud)) return null;
  // Entries are judged one by one, so a bad value costs that setting alone. The push switch is
  // left out because it is stored separately, and a copy found here must not override it.
  const taken = Object.entries(cloud).filter(
    ([key, value]) => isSettingKey(key) && key !== 'pushNotifications' && isUsable(key, value),
  );
  return taken.length > 0 ? { ...local, ...Object.fromEntries(taken) } : null;
}

function toMinuteOfDay(value: unknown, fallback: number): number {
  // Out of range numbers are moved to the nearest end: 1500 becomes 1439, -5 becomes 0 and 12.7
  // becomes 12. NaN and values of other types use the fallback.
  return isFiniteNumber(value) ? clamp(Math.floor(value), 0, LAST_MINUTE) : fallback;
}

/** In the device's time zone. If start and end are the same, there are no quiet hours. */
export function isNotificationQuietHoursActive(
  settings: NotificationSettings,
  now: Instant = currentTime(),
): boolean {
  if (!settings.quietHoursEnabled) return false;

  const start = toMinuteOfDay(settings.quietHoursStartMinutes, DEFAULT_QUIET_HOURS_START_MINUTES);
  const end = toMinuteOfDay(settings.quietHoursEndMinutes, DEFAULT_QUIET_HOURS_END_MINUTES);
  const clock = getZonedParts(now);
  const minute = clock.hour * 60 + clock.minute;
  // A range that crosses midnight needs "or". From 1320 (22:00) to 480 (08:00), 23:30 is 1410 and
  // quiet by the first half, 07:59 is 479 and quiet by the second, and 480 is neither. Equal times
  // must take the first branch, which no minute can satisfy. With "or" the whole day would be
  // quiet.
  return start <= end ? start <= minute && minute < end : minute >= start || minute < end;
}
