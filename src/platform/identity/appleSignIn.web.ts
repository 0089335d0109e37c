import type * as Adapter from './appleSignIn';

/** Browsers sign in on Apple's page instead. */
export const requestAppleIdentity: typeof Adapter.requestAppleIdentity = async () => ({
  type: 'unavailable',
});
