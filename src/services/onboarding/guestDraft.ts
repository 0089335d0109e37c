import { createQueue } from '@/core/async/queue';
import { readStoredJson } from '@/core/storage/storedJson';
import { trimToUndefined } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { isFiniteNumber, isRecord, readRecord } from '@/core/values/read';
import type { OnboardingState } from '@/domain/onboarding/onboardingState';
import { readStoredOnboardingState } from '@/domain/onboarding/storedOnboardingState';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

export const ONBOARDING_GUEST_DRAFT_STORAGE_KEY = 'lumaroo:onboarding:guest_draft:v1';

/**
 * A guest's answers. They belong to the first account that signs in, and are kept after its sign-out until they are
 * saved.
 */
type GuestOnboardingDraft = {
  state: OnboardingState;
  savedAt: string;
  claimedByUserId?: string;
  syncAttempts?: number;
  lastSyncErrorCode?: string;
};

type Claim =
  | { kind: 'none' | 'claimed_by_other_account' }
  | { kind: 'claimed'; state: OnboardingState; syncAttempts: number };

// Reads and writes of the draft run one at a time. Otherwise, a claim could write back a draft that is being cleared.
const enqueue = createQueue();

/** The stored draft, if it is complete and hasn't been saved to the backend yet. */
let pending: GuestOnboardingDraft | null = null;

function notePending(draft: GuestOnboardingDraft | null): void {
  pending = draft?.state.completedAt ? draft : null;
}

async function read(): Promise<GuestOnboardingDraft | null> {
  const context = { feature: 'onboarding', source: 'guestOnboardingDraft.load' };
  const stored = readRecord(await readStoredJson(ONBOARDING_GUEST_DRAFT_STORAGE_KEY, context));
  if (!isRecord(stored.state)) return null;
  return {
    state: readStoredOnboardingState(stored.state),
    savedAt: trimToUndefined(stored.savedAt) ?? nowIso(),
    claimedByUserId: trimToUndefined(stored.claimedByUserId),
    syncAttempts: isFiniteNumber(stored.syncAttempts) ? stored.syncAttempts : undefined,
    lastSyncErrorCode: trimToUndefined(stored.lastSyncErrorCode),
  };
}

async function write(draft: GuestOnboardingDraft): Promise<void> {
  await keyValueStorage.setItem(ONBOARDING_GUEST_DRAFT_STORAGE_KEY, JSON.stringify(draft));
  notePending(draft);
}

/** Notes who claimed the draft, or a failed save. Signing in must work even if the device can't store this. */
const annotate = (draft: GuestOnboardingDraft) => write(draft).catch(() => notePending(draft));

export function saveGuestOnboardingDraft(state: OnboardingState): Promise<void> {
  return enqueue(() => write({ state, savedAt: nowIso() }));
}

export async function loadGuestOnboardingDraft(): Promise<OnboardingState | null> {
  return (await enqueue(read))?.state ?? null;
}

export function clearGuestOnboardingDraft(): Promise<void> {
  return enqueue(async () => {
    await keyValueStorage.removeItem(ONBOARDING_GUEST_DRAFT_STORAGE_KEY).catch(() => undefined);
    notePending(null);
  });
}

export function claimGuestOnboardingDraft(userId: string): Promise<Claim> {
  return enqueue(async (): Promise<Claim> => {
    const draft = await read();
    notePending(draft);
    if (!draft) return { kind: 'none' };

    if (!draft.claimedByUserId) await annotate({ ...draft, claimedByUserId: userId });
    else if (draft.claimedByUserId !== userId) return { kind: 'claimed_by_other_account' };
    return { kind: 'claimed', state: draft.state, syncAttempts: draft.syncAttempts ?? 0 };
  });
}

export function recordGuestDraftSyncFailure(lastSyncErrorCode: string): Promise<void> {
  return enqueue(async () => {
    const draft = await read();
    if (draft) await annotate({ ...draft, syncAttempts: (draft.syncAttempts ?? 0) + 1, lastSyncErrorCode });
  });
}

export function hydrateGuestDraftPending(): Promise<void> {
  return enqueue(async () => notePending(await read()));
}

export function hasUnclaimedGuestDraft(): boolean {
  return pending !== null && !pending.claimedByUserId;
}

export function isGuestDraftPendingFor(userId: string | null | undefined): boolean {
  return pending !== null && Boolean(userId) && (pending.claimedByUserId ?? userId) === userId;
}
