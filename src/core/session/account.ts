import { isUuid } from '../text/uuid';
import { type AuthAccountGeneration, getAuthAccountGeneration, getAuthSession } from './sessionStore';

export type CapturedAccount = {
  /** Null for a guest. */
  userId: string | null;
  generation: AuthAccountGeneration;
  /** False once anyone has signed in or out since the capture, even the same member again. */
  isCurrent: () => boolean;
};

/** Call before the first wait of anything whose result belongs to one account. */
export function captureAccount(): CapturedAccount {
  const generation = getAuthAccountGeneration();
  return {
    userId: currentSessionOwnerId(),
    generation,
    isCurrent: () => getAuthAccountGeneration() === generation,
  };
}

/** The signed-in user, whether or not theirs is a backend account. */
export function currentSessionOwnerId(): string | null {
  const { isAuthenticated, userId } = getAuthSession();
  return isAuthenticated && userId?.trim() ? userId : null;
}

export function isCurrentSessionOwner(userId: string | null | undefined): boolean {
  return Boolean(userId) && userId === currentSessionOwnerId();
}

/** The signed-in user, when theirs is a backend account. */
export function resolveAuthSessionUserIdFromStore(): string | null {
  const userId = currentSessionOwnerId();
  return isUuid(userId) ? userId : null;
}
