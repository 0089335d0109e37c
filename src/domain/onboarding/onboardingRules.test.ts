/*
 * Pins down the onboarding rules at their edges: which step a member resumes at, when a name and
 * username are still asked for, and how stored privacy combines with the onboarding answer. It
 * also covers the ids built from free text, label translation and the mapping of waitlist
 * interests. The cases are mostly plain function calls with small inputs; the translation case
 * alone loads a locale first.
 */
import { syncI18nLocaleResources, translatorFor } from '@i18n/i18n';

import type { ProfileVisibility } from '@/domain/profile/privacyMode';
import type { Profile, ProfileInterestCluster } from '@/domain/profile/profile';
import { ensureProfileUserShape } from '@/domain/profile/profileShape';

import { onboardingStateNeedsBasics, resolveNeedsIdentityBasicsAfterAuth } from './identityBasics';
import {
  buildCustomOtherInterestCluster,
  localizeInterestLabel,
  mapPresetOnboardingInterest,
} from './interestCatalog';
import { applyWaitlistInterestsPrefill } from './onboardingAnswers';
import { mergeProfileWithOnboardingFallback } from './onboardingProfileMerge';
import { buildDefaultOnboardingState } from './onboardingState';
import { resolveOnboardingRouteFromSlug, resolveOnboardingStepSlug } from './onboardingSteps';

it('resumes at an existing step, even if the step’s number or link is invalid', () => {
  // Steps count from 1, so 0 and 2.5 miss the list (indexes -1 and 1.5) and NaN has no index at
  // all, while 12 is capped to the last step.
  expect([0, 2.5, NaN, 3, 12].map(resolveOnboardingStepSlug)).toEqual([
    'location-permission',
    'location-permission',
    'location-permission',
    'profile-basics',
    'fan-passport-preview',
  ]);
  // "constructor" is a name that every plain object inherits, so it shows that only listed slugs
  // are accepted.
  expect(['tribes', 'lets-go', 'constructor', undefined].map(resolveOnboardingRouteFromSlug)).toEqual([
    '/(onboarding)/tribes',
    '/(onboarding)/fan-passport-preview',
    '/(onboarding)/profile-basics',
    '/(onboarding)/profile-basics',
  ]);
});

it('doesn’t ask for a name and username if the profile and the local answers together have valid ones', () => {
  // The name comes from the profile and the username from the local answers, so neither source is
  // enough by itself.
  const profile = { id: 'member', fanPassport: { displayName: 'Ana', username: '' } };
  const needsBasicsWith = (handle: string) =>
    resolveNeedsIdentityBasicsAfterAuth({ profile, localState: { handle } });

  expect(['@Ana_Luz', 'ana'].map(needsBasicsWith)).toEqual([false, true]);
  expect(onboardingStateNeedsBasics({ displayName: ' ', handle: 'ana_luz' })).toBe(true);
});

it('lets onboarding make an empty public profile more private, but a filled one only if the member chose "private"', () => {
  const build = (profileVisibility: ProfileVisibility, interestClusters: ProfileInterestCluster[] = []) =>
    ensureProfileUserShape({ privacy: { profileVisibility }, interestClusters }, 'member');
  // One interest is enough to make a profile count as filled in the cases below.
  const music = [mapPresetOnboardingInterest({ id: 'music', label: 'Music', category: 'music' })];
  const merge = (stored: Profile, answer: ProfileVisibility) =>
    mergeProfileWithOnboardingFallback(stored, build(answer))?.privacy.profileVisibility;

  // In order: empty and public takes the answer, filled and public ignores "event_only" but
  // accepts "private", and a private profile is never opened up by a "public" answer.
  expect(merge(build('public'), 'event_only')).toBe('event_only');
  expect(merge(build('public', music), 'event_only')).toBe('public');
  expect(merge(build('public', music), 'private')).toBe('private');
  expect(merge(build('private', music), 'public')).toBe('private');
});

it.each([
  [' Salsa Dancing! ', 'int-other-salsa-dancing'],
  ['Fútbol', 'int-other-f-tbol'],
  ['音楽', 'int-other-custom'],
  ['x'.repeat(60), `int-other-${'x'.repeat(40)}`],
  ['OTHER', undefined],
])('gives the member’s own interest %p the id %p', (text, id) => {
  expect(buildCustomOtherInterestCluster(text)?.id).toBe(id);
});

it('translates only preset labels', async () => {
  await syncI18nLocaleResources('es');

  // The second label differs from the preset only in its capital letter, yet it counts as the
  // member's own text and stays as typed.
  expect(
    ['Music', 'music'].map((label) => localizeInterestLabel({ id: 'music', label }, translatorFor('es'))),
  ).toEqual(['Música', 'music']);
});

it('maps waitlist interests to presets, without duplicates', () => {
  // The spare spaces and the capitals must not prevent a match; "SPORTS" repeats a preset,
  // "knitting" has none and 7 isn't text.
  const waitlist = ['Food & Drink', ' arts  & culture ', 'Sports', 'SPORTS', 'knitting', 7];

  const { selectedInterests } = applyWaitlistInterestsPrefill(buildDefaultOnboardingState(), waitlist);

  expect(selectedInterests.map(({ id }) => id)).toEqual(['food', 'culture', 'sports']);
});
