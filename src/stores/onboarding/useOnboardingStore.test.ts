import { device } from '@dev/testing/device';

import { signedOutResolvedSession } from '@/core/session/authSession';
import { setAuthSession } from '@/core/session/sessionStore';
import { deviceTime } from '@/core/time/clock';
import { buildDefaultOnboardingState } from '@/domain/onboarding/onboardingState';

import { ONBOARDING_STORAGE_KEY } from './onboardingRecord';
import { useOnboardingStore } from './useOnboardingStore';

const store = () => useOnboardingStore.getState();
const stored = (): unknown => JSON.parse(device.storage.get(ONBOARDING_STORAGE_KEY) ?? 'null');
const signIn = (userId: string) =>
  setAuthSession({ ...signedOutResolvedSession, isAuthenticated: true, userId });

function keepOnDevice(ownerId: string | null, state: object = { displayName: 'Ana' }) {
  device.storage.set(ONBOARDING_STORAGE_KEY, JSON.stringify({ state, onboarded: true, ownerId }));
}

beforeEach(() => {
  setAuthSession(signedOutResolvedSession);
  useOnboardingStore.setState(useOnboardingStore.getInitialState());
});

describe('the record’s owner', () => {
  it.each([
    [null, 'Ana'],
    ['ben', 'Ana'],
    ['ana', undefined],
  ])('if the record is owned by %p, Ben sees the name %p', async (ownerId, displayName) => {
    keepOnDevice(ownerId);
    signIn('ben');

    await store().hydrate();
    store().setCurrentStep(2);

    expect(store().state.displayName).toBe(displayName);
    expect(stored()).toMatchObject({ ownerId: 'ben' });
  });

  it('a record that is read before the session is restored keeps its owner, and is hidden from the next member', async () => {
    keepOnDevice('ana');

    await store().hydrate();
    store().setCurrentStep(2);
    expect(stored()).toMatchObject({ ownerId: 'ana' });

    signIn('ben');
    expect(store()).toMatchObject({ onboarded: false, ownerId: 'ben' });
    expect(store().state).toEqual(buildDefaultOnboardingState());
  });

  it('a record is not restored by a read that was in progress at sign-out', async () => {
    keepOnDevice('ana');

    await Promise.all([store().hydrate(), store().clearOnLogout()]);

    expect(store().state.displayName).toBeUndefined();
    expect(stored()).toBeNull();
  });
});

it('repairs an old or damaged record', async () => {
  keepOnDevice(null, { cityKey: 'nyc-metro', selectedInterests: null, currentStep: 3 });

  await store().hydrate();

  expect(store().state).toEqual({
    ...buildDefaultOnboardingState(),
    cityKey: 'new-york-ny-us',
    currentStep: 3,
  });
});

it('stores each answer at once, and adds the default city if the member chose none', () => {
  const other = { id: 'other', label: 'Stale words', category: 'sports' };
  store().toggleInterest(other);
  store().setOtherInterestLabel('Salsa');
  expect(stored()).toMatchObject({ state: { selectedInterests: [{ label: 'Salsa', category: 'other' }] } });

  store().completeOnboarding();
  expect(stored()).toMatchObject({
    onboarded: true,
    state: { cityName: 'New York', locationSource: 'fallback' },
  });
});

it('keeps the same state object when a World Cup choice changes nothing', () => {
  store().setPrimaryTeam({ code: 'MX', label: 'Mexico' });
  const before = store().state;

  store().applyWorldCupFromFanPassport({
    primaryTeam: null,
    followedTeams: [],
    worldCupPreferences: { matchAlertsAndUpdates: true },
  });
  expect(store().state).toBe(before);

  store().applyWorldCupFromFanPassport({ worldCupModeEnabled: true });
  expect(store().state).toEqual({ ...before, worldCupModeEnabled: true });
});

it('follows the backend’s status for the signed-in member only', () => {
  signIn('ana');
  store().applyRemoteOnboardingStatus({ completed: true, userId: 'ben' });
  store().applyRemoteOnboardingStatus({ completed: null, stepNumber: 4, userId: 'ana' });
  expect(store()).toMatchObject({ onboarded: false, state: { currentStep: 1 } });

  const askedAt = deviceTime();
  store().completeOnboarding();
  // This status was read before she finished. Applying it would return her to onboarding.
  store().applyRemoteOnboardingStatus({ completed: false, stepNumber: 3, userId: 'ana', askedAt });
  expect(store()).toMatchObject({ onboarded: true, state: { currentStep: 1 } });
  store().applyRemoteOnboardingStatus({ completed: false, stepNumber: 3, userId: 'ana' });
  expect(store()).toMatchObject({ onboarded: false, state: { currentStep: 3 } });
});

it('a backend status that arrives late does not undo a newer one', () => {
  signIn('ana');
  const now = deviceTime();
  const statuses = [
    { completed: false, stepNumber: 2, askedAt: now + 2 },
    { completed: false, stepNumber: 1, askedAt: now + 1 },
    // She has finished onboarding on another device.
    { completed: true, askedAt: now + 3 },
    { completed: false, stepNumber: 1, askedAt: now + 2 },
  ];
  const results = statuses.map((status) => {
    store().applyRemoteOnboardingStatus({ ...status, userId: 'ana' });
    return [store().onboarded, store().state.currentStep];
  });
  expect(results).toEqual([
    [false, 2],
    [false, 2],
    [true, 2],
    [true, 2],
  ]);
});
