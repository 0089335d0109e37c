import { create } from 'zustand';

import { singleFlight } from '@/core/async/inFlight';
import { currentSessionOwnerId, isCurrentSessionOwner } from '@/core/session/account';
import { hasRealBackendSession } from '@/core/session/authSession';
import { getAuthSession, subscribeToAccountChange } from '@/core/session/sessionStore';
import { deviceTime } from '@/core/time/clock';
import { nowIso } from '@/core/time/instants';
import { applyWaitlistInterestsPrefill, withDefaultCity } from '@/domain/onboarding/onboardingAnswers';
import { buildDefaultOnboardingState, type OnboardingState } from '@/domain/onboarding/onboardingState';
import { fetchWaitlistInterestsMetadata } from '@/services/onboarding/waitlistInterests';
import { keepUpInbox } from '@/stores/auth/sessionEffects';

import { type AnswerActions, createAnswerActions } from './answerActions';
import {
  belongsToAnotherMember,
  type OnboardingRecord,
  readOnboardingRecord,
  removeOnboardingRecord,
  writeOnboardingRecord,
} from './onboardingRecord';

type RemoteStatus = {
  completed: boolean | null;
  stepNumber?: number | null;
  userId?: string | null;
  askedAt?: number;
};

type OnboardingStore = OnboardingRecord &
  AnswerActions & {
    /** True after the stored record was loaded or removed, or after start-up stopped waiting for it. */
    hydrated: boolean;
    hydrate: () => Promise<void>;
    applyRemoteOnboardingStatus: (status: RemoteStatus) => void;
    completeOnboarding: () => void;
    resetOnboarding: () => void;
    clearOnLogout: () => Promise<void>;
  };

function buildBlankRecord(): OnboardingRecord {
  return { state: buildDefaultOnboardingState(), onboarded: false, replayRequested: false, ownerId: null };
}

export const useOnboardingStore = create<OnboardingStore>((set, get) => {
  /** Set if start-up found no stored record. The waitlist's answers may fill this state until the member changes it. */
  let stateAwaitingPrefill: OnboardingState | undefined;
  /** On the device's clock. Backend statuses that were requested before this time are outdated. */
  let latestStatusAt = 0;

  function save(changes: Partial<OnboardingRecord>): void {
    // If nobody is signed in, or the session isn't restored yet, keep the record's owner.
    set({ ...changes, ownerId: currentSessionOwnerId() ?? changes.ownerId ?? get().ownerId });
    writeOnboardingRecord(get());
  }

  function saveState(state: OnboardingState): void {
    if (state !== get().state) save({ state });
  }

  async function prefillFromWaitlist(): Promise<void> {
    const untouched = stateAwaitingPrefill;
    if (!untouched || !hasRealBackendSession(getAuthSession())) return;
    stateAwaitingPrefill = undefined;

    const waitlist = await fetchWaitlistInterestsMetadata();
    if (!waitlist || !isCurrentSessionOwner(waitlist.ownerId) || get().onboarded || get().state !== untouched)
      return;
    saveState(applyWaitlistInterestsPrefill(untouched, waitlist.interests));
  }

  async function hydrate(): Promise<void> {
    if (get().hydrated) return;

    const stateBeforeRead = get().state;
    const record = await readOnboardingRecord();
    const wasOvertaken = get().hydrated && get().state !== stateBeforeRead;
    if (wasOvertaken) return;

    if (record) save(record);
    else stateAwaitingPrefill = get().state;
    set({ hydrated: true });
    void prefillFromWaitlist();
  }

  // The record may have been read before the session was restored. Clear it if it belongs to another member.
  subscribeToAccountChange(() => {
    if (belongsToAnotherMember(get().ownerId)) save(buildBlankRecord());
    void prefillFromWaitlist();
  });

  return {
    ...buildBlankRecord(),
    ...createAnswerActions(() => get().state, saveState),
    hydrated: false,
    hydrate: singleFlight(hydrate),

    applyRemoteOnboardingStatus({ completed, stepNumber, userId, askedAt }) {
      if (completed === null || (userId && !isCurrentSessionOwner(userId))) return;

      // A slow start-up read can end after the member has finished onboarding here or elsewhere.
      if (!completed && askedAt && askedAt <= latestStatusAt) return;
      latestStatusAt = askedAt ?? latestStatusAt;

      const { state } = get();
      const resumesElsewhere = !completed && stepNumber && stepNumber !== state.currentStep;
      save({ onboarded: completed, state: resumesElsewhere ? { ...state, currentStep: stepNumber } : state });
    },

    completeOnboarding() {
      latestStatusAt = deviceTime();
      const state = withDefaultCity({ ...get().state, completedAt: nowIso() });
      save({ state, onboarded: true, replayRequested: false });
      void keepUpInbox();
    },
    resetOnboarding: () =>
      save({ state: buildDefaultOnboardingState(), onboarded: false, replayRequested: true }),

    clearOnLogout() {
      set({ ...buildBlankRecord(), hydrated: true });
      return removeOnboardingRecord();
    },
  };
});
