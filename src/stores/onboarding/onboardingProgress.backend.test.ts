import { setUpApp } from '@dev/testing/appBackend';

import { buildDefaultOnboardingState, type OnboardingState } from '@/domain/onboarding/onboardingState';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { finishOnboarding } from './finishOnboarding';
import { saveOnboardingDraftToBackend } from './onboardingProfileSave';
import { resumeOnboardingAnswers } from './onboardingProgress';
import { restartOnboarding } from './restartOnboarding';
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

async function startOnAnotherDevice() {
  const member = await app.signInNewMember();
  const identity = { displayName: 'Noor', handle: `noor_${member.id.slice(0, 8)}`, cityKey: 'miami-fl-us' };
  const onboardingState = { ...buildDefaultOnboardingState(), ...identity, ...CHOICES };
  await saveOnboardingDraftToBackend({ onboardingState, mergeWithExistingProfile: true });
  useOnboardingStore.setState({ onboarded: false, state: buildDefaultOnboardingState() });
  return { member, identity };
}

it('onboarding resumes with every saved answer, and does not bring back answers that the member then removes', async () => {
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

it('keeps all saved answers when onboarding is finished on a device that could not load them', async () => {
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

it('repeating onboarding changes only the answers that the member changes', async () => {
  const member = await app.signInNewMember();
  const interests = ['int-music', 'int-sport-football_soccer', 'int-other-salsa', 'int-other-chess'];
  const username = `noor_${member.id.slice(0, 8)}`;
  await app.backend.sql(
    `insert into profiles (id, display_name, username, bio, onboarding_completed) values ($1, 'Noor', $2, 'Hi', true)`,
    [member.id, username],
  );
  await app.backend.sql(
    `insert into fan_passports (user_id, home_city, home_city_name, home_city_key, interest_cluster_ids, interest_clusters)
     values ($1, 'Miami', 'Miami', 'miami', $2, '{Music,Football,Salsa,Chess}')`,
    [member.id, interests],
  );

  app.goOffline();
  expect(await restartOnboarding()).toBeTruthy();
  app.goOnline();
  expect(await restartOnboarding()).toBeUndefined();
  // Another device changes an answer while the questions are open here.
  await app.backend.sql(
    `update fan_passports set followed_tribes = '{tribe-salsa-lovers}' where user_id = $1`,
    [member.id],
  );
  onboarding().toggleInterest({ id: 'food', label: 'Food', category: 'food' });
  expect(await finishOnboarding()).toBe('completed');

  expect(
    await app.backend.sql(
      `select interest_cluster_ids, followed_tribes, home_city_key, display_name, bio, privacy_visibility, onboarding_completed
       from profiles join fan_passports on user_id = id where id = $1`,
      [member.id],
    ),
  ).toEqual([
    {
      interest_cluster_ids: [...interests, 'int-food'],
      followed_tribes: ['tribe-salsa-lovers'],
      home_city_key: 'miami',
      display_name: 'Noor',
      bio: 'Hi',
      privacy_visibility: 'public',
      onboarding_completed: true,
    },
  ]);
});
