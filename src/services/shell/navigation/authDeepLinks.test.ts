import { clearAuthIntentFlags, peekAuthIntent } from '@/services/auth/authIntent';
import {
  clearPasswordRecoveryFlags,
  hasPendingPasswordRecovery,
} from '@/services/auth/recovery/recoveryFlags';

import { isOnboardingEmailResumeUrl, routeAuthDeepLink } from './authDeepLinks';

beforeEach(async () => {
  await clearAuthIntentFlags();
  await clearPasswordRecoveryFlags();
});

test.each([
  ['oravine://callback?token_hash=T&type=signup', '/(auth)/callback?token_hash=T&type=signup', 'sign_up'],
  ['https://app.test/#access_token=A', '/(auth)/callback?access_token=A', 'sign_in'],
  [
    'oravine://callback?code=C&type=recovery',
    '/(auth)/reset-password?code=C&type=recovery',
    'password_recovery',
  ],
  ['oravine://callback?error=denied', '/(auth)/callback?error=denied', null],
  ['oravine://reset-password', null, null],
  ['https://app.test/?promo_code=SAVE', null, null],
  ['https://app.test/event/1?code=SAVE&next=/callback', null, null],
])('%s opens %s with the intent %s', (url, route, intent) => {
  const replace = jest.fn();

  expect(routeAuthDeepLink({ replace }, url)).toBe(route !== null);
  expect(replace.mock.calls).toEqual(route ? [[route]] : []);
  expect(peekAuthIntent()).toBe(intent);
  expect(hasPendingPasswordRecovery()).toBe(intent === 'password_recovery');
});

test('only the link "oravine:///?resume=1" resumes onboarding', () => {
  const others = [
    'oravine://host/?resume=1',
    'oravine:///a?resume=1',
    'oravine:///?resume=2',
    'https:///?resume=1',
  ];
  expect(['oravine:///?resume=1', ...others].filter(isOnboardingEmailResumeUrl)).toEqual([
    'oravine:///?resume=1',
  ]);
});
