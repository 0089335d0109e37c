import { setUpApp } from '@dev/testing/appBackend';

import { buildDefaultOnboardingState, type OnboardingState } from '@/domain/onboarding/onboardingState';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { finishOnboarding } from './finishOnboarding';
import { saveOnboardingDraftToBackend } from './onboardingProfileSave';
import { resumeOnboardingAnswers } from './onboardingProgress';
import { useOnboardingStore } from './useOnboardingStore';

const app = setUpApp();
const onboarding = () => useOnboardingStore.getState();

const CHOICES = {
  selectedInterests: [{ id: 'music', label: 'Music', category: 'music' }],
  selectedTribes: [{ id: 'tribe-night-owls', label: 'Night Owls' }],
  selectedVibes: [{ id: 'other', label: 'Sunrise swims' }],
  privacyMode: 'private',
  fanEnergyEnabled: true,
  upForRandomEnabled: true,
  worldCupModeEnabled: true,
} satisfies Partial<OnboardingState>;

/** Leaves this device blank, with the member's progress saved by another. */
async function startOnAnotherDevice() {
  const member = await app.signInNewMember();
  const identity = { displayName: 'Noor', handle: `noor_${member.id.slice(0, 8)}`, cityKey: 'miami-fl-us' };
  const onboardingState = { ...buildDefaultOnboardingState(), ...identity, ...CHOICES };
  await saveOnboardingDraftToBackend({ onboardingState, mergeWithExistingProfile: true });
  useOnboardingStore.setState({ onboarded: false, state: buildDefaultOnboardingState() });
  return { member, identity };
}

it('resumes with every answer, and stores what the member then takes back', async () => {
  const { member, identity } = await startOnAnotherDevice();

  await resumeOnboardingAnswers(member.id);
  expect(onboarding().state).toMatchObject({ ...identity, ...CHOICES });

  for (const tribe of CHOICES.selectedTribes) onboarding().toggleTribe(tribe);
  onboarding().setWorldCupModeEnabled(false);
  await resumeOnboardingAnswers(member.id);
  expect(await finishOnboarding()).toBe('completed');

  expect(useProfileStore.getState().profile).toMatchObject({
    tribes: [],
    worldCupTeams: { modeEnabled: false },
    interestClusters: [{ id: 'int-music' }],
  });
});

it('loses no saved answer when it is finished on a device that could not resume', async () => {
  const { identity } = await startOnAnotherDevice();
  useOnboardingStore.setState({ state: { ...onboarding().state, ...identity } });

  expect(await finishOnboarding()).toBe('completed');

  expect(useProfileStore.getState().profile).toMatchObject({
    tribes: [{ id: 'tribe-night-owls' }],
    vibes: [{ label: 'Sunrise swims' }],
    upForRandom: { enabled: true },
    worldCupTeams: { modeEnabled: true },
    privacy: { profileVisibility: 'private', fanEnergy: { enabled: true } },
  });
});
