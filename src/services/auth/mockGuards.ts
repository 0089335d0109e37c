import { getAuthSession } from '@/core/session/sessionStore';
import {
  type AccountPersonaState,
  classifyAccountPersonaFromSession,
  isDemoDataEnabled,
} from '@/domain/auth/accountPersona';

// These keep built-in demo events away from every account that may not use them.

export function shouldIncludeMockForPersona(persona: AccountPersonaState): boolean {
  return persona.canUseMockData;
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
