import type * as Adapter from './googleSignIn';

/** Google's sign-in module exists only on phones. */
export const canUseGoogleSignIn: typeof Adapter.canUseGoogleSignIn = false;

export const requestGoogleIdentity: typeof Adapter.requestGoogleIdentity = async () => ({ type: 'failed' });
