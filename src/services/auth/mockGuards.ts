import { getAuthSession } from '@/core/session/sessionStore';
import {
  type AccountPersonaState,
  classifyAccountPersonaFromSession,
  isDemoDataEnabled,
} from '@/domain/auth/accountPersona';

// Only some accounts may use the built-in demo events. These functions check this.

export function shouldIncludeMockForPersona(persona: AccountPersonaState): boolean {
  return persona.canUseMockData;
}

/** Whether an RSVP to a demo event, which the backend doesn't know, may be stored on the device. */
export function allowsLocalMockRsvp(persona: AccountPersonaState): boolean {
  return isDemoDataEnabled() && persona.canUseMockData;
}

export function allowsRuntimeMockSeed(override?: boolean): boolean {
  if (!isDemoDataEnabled()) return false;
  return override ?? shouldIncludeMockForPersona(classifyAccountPersonaFromSession(getAuthSession()));
}
