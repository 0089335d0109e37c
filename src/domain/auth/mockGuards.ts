import type { AccountPersona, AccountPersonaState } from './accountPersona';

const BUILT_IN_ID_PREFIXES = [
  'wc_zone_',
  'wc_watch_',
  'pulse_',
  'home_',
  'disc_',
  'evt_private',
  'private-watchparty',
  'official:',
];

/** An id that names no row of the backend. */
export function isMockOrStaticEventId(eventId: string): boolean {
  const id = eventId.trim();
  return BUILT_IN_ID_PREFIXES.some((prefix) => id.startsWith(prefix));
}

export function shouldBlockMockEventForPersona(
  { canUseMockData }: AccountPersonaState,
  eventId: string,
): boolean {
  return !canUseMockData && isMockOrStaticEventId(eventId);
}

export function logMockGuardBlocked(entry: {
  persona: AccountPersona;
  eventId: string;
  reason: string;
}): void {
  console.log('[mockGuard]', { blocked: true, mockEvent: true, ...entry });
}
