import { getAuthSession } from '@/core/session/sessionStore';
import {
  type AccountPersonaState,
  classifyAccountPersonaFromSession,
  isDemoDataEnabled,
} from '@/domain/auth/accountPersona';

// These keep built-in demo events away from every account that may not use them.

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

export function isMockOrStaticEventId(eventId: string): boolean {
  const id = eventId.trim();
  return BUILT_IN_ID_PREFIXES.some((prefix) => id.startsWith(prefix));
}

export function shouldIncludeMockForPersona(persona: AccountPersonaState): boolean {
  return persona.canUseMockData;
}

export function shouldBlockMockEventForPersona(persona: AccountPersonaState, eventId: string): boolean {
  return !shouldIncludeMockForPersona(persona) && isMockOrStaticEventId(eventId);
}

/** Whether an answer to an event that the backend does not know may be kept on the device. */
export function allowsLocalMockRsvp(persona: AccountPersonaState): boolean {
  return isDemoDataEnabled() && persona.canUseMockData;
}

/** Without an override, the signed-in account decides. */
export function allowsRuntimeMockSeed(override?: boolean): boolean {
  if (!isDemoDataEnabled()) return false;
  return override ?? shouldIncludeMockForPersona(classifyAccountPersonaFromSession(getAuthSession()));
}

export function logMockGuardBlocked(refusal: { persona: string; eventId: string; reason: string }): void {
  console.log('[mockGuard]', { blocked: true, mockEvent: true, ...refusal });
}
