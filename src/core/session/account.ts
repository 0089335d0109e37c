import { isUuid } from '../text/uuid';
import { type AuthAccountGeneration, getAuthAccountGeneration, getAuthSession } from './sessionStore';

export type CapturedAccount = {
  /** Null for a guest. */
  userId: string | null;
  generation: AuthAccountGeneration;
  /** False after any sign-in or sign-out since the capture, even if the same member signs in again. */
  isCurrent: () => boolean;
};

/** Call this before the first `await`, because the account can change while the code waits. */
export function captureAccount(): CapturedAccount {
  const generation = getAuthAccountGeneration();
  return {
    userId: currentSessionOwnerId(),
    generation,
    isCurrent: () => getAuthAccountGeneration() === generation,
  };
}

/** The id of the signed-in user, even if that isn't a backend account. */
export function currentSessionOwnerId(): string | null {
  const { isAuthenticated, userId } = getAuthSession();
  return isAuthenticated && userId?.trim() ? userId : null;
}

export function isCurrentSessionOwner(userId: string | null | undefined): boolean {
  return Boolean(userId) && userId === currentSessionOwnerId();
}

/** The id of the signed-in user, if that is a backend account. */
export function resolveAuthSessionUserIdFromStore(): string | null {
  const userId = currentSessionOwnerId();
  return isUuid(userId) ? userId : null;
}
