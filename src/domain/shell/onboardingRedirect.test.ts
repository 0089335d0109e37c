import type { AuthBootstrapDecision } from '@/domain/auth/routing/bootstrapRoute';

import { type RedirectInput, resolveOnboardingRedirect } from './onboardingRedirect';
import { createStartupRedirectGuard, evaluateStartupRedirect } from './redirectGuard';
import type { PlainHref } from './routeHref';

const GUEST = {
  isSignedIn: false,
  isLanguageChosen: true,
  onboarded: false,
  isNewcomer: false,
  isFollowingAuthLink: false,
  hasEmailResumeLink: false,
  account: { destination: 'auth', href: '/(auth)/sign-in' },
} as const;

const member = (destination: AuthBootstrapDecision['destination'], href: PlainHref | null) => ({
  isSignedIn: true,
  isLanguageChosen: false,
  account: { destination, href },
});
const SETTLED = member('tabs', '/(tabs)');
const RESUMING = member('onboarding_resume', '/(onboarding)/interests');
const UNREACHABLE = member('recovery', '/auth-recovery');

test.each<[string, Partial<RedirectInput>, string | null]>([
  ['(onboarding)', { isLanguageChosen: false }, '/(onboarding)/choose-language'],
  ['(onboarding)', { isLanguageChosen: false, isFollowingAuthLink: true }, null],
  ['event/[id]', { isLanguageChosen: false }, null],
  ['curated-list/[id]', { isLanguageChosen: false }, null],
  ['curated-directory', {}, '/(onboarding)/welcome'],
  ['entity/[type]/[key]/edit', { onboarded: true }, '/(auth)/sign-in'],
  ['(onboarding)', {}, '/(onboarding)/welcome'],
  ['(onboarding)', { hasEmailResumeLink: true, isLanguageChosen: false }, '/(auth)/sign-in'],
  ['(tabs)/profile', { onboarded: true }, '/(auth)/sign-in'],
  ['(onboarding)/interests', { onboarded: true, isNewcomer: true }, '/(auth)/sign-in?intent=signup'],
  ['modal/story-viewer', { onboarded: true }, null],
  ['modal/edit-fan-passport', { onboarded: true }, '/(auth)/sign-in'],
  ['modal/edit-fan-passport', SETTLED, null],
  ['(auth)/sign-in', SETTLED, '/(tabs)'],
  ['(auth)/reset-password', SETTLED, null],
  ['scenes', SETTLED, '/(tabs)'],
  ['event/[id]', SETTLED, null],
  ['(onboarding)', member('loading', null), null],
  ['(onboarding)', RESUMING, '/(onboarding)/interests'],
  ['(onboarding)/city', RESUMING, null],
  ['(tabs)', RESUMING, '/(onboarding)/interests'],
  ['(auth)/complete-profile', member('onboarding_identity', '/(onboarding)/profile-basics'), null],
  ['(onboarding)', UNREACHABLE, '/auth-recovery'],
  ['(tabs)', UNREACHABLE, null],
  ['(tabs)', member('profile_repair', '/profile-repair'), '/profile-repair'],
  ['(onboarding)/interests', SETTLED, '/(tabs)'],
  ['(onboarding)/contact-discovery', SETTLED, '/(profile)/contact-discovery'],
  ['(profile)/contact-discovery', RESUMING, '/(onboarding)/contact-discovery'],
  ['(profile)/privacy', RESUMING, '/(onboarding)/privacy'],
])('at %s with %j the redirect is %s', (path, input, expected) => {
  expect(resolveOnboardingRedirect({ ...GUEST, ...input, segments: path.split('/') })).toBe(expected);
});

test('the guard permanently stops a loop of redirects, but allows redirects with enough time between them', () => {
  function run(times: number[]) {
    let guard = createStartupRedirectGuard();
    return times.map((time) => {
      const { allow, stopping, next } = evaluateStartupRedirect(guard, time);
      guard = next;
      return stopping ? 'stopping' : allow;
    });
  }
  const every = (gapMs: number) => Array.from({ length: 9 }, (_, index) => 5000 + index * gapMs);

  expect(run([...every(100), 20_000]).slice(7)).toEqual([true, 'stopping', false]);
  expect(new Set(run(every(3000)))).toEqual(new Set([true]));
});
