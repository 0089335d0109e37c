import type * as Adapter from './browserSession';

/**
 * Leaves the app for the provider's page. The provider then opens the app's callback route, which finishes the sign-in
 * in a new page load.
 */
export const openBrowserSession: typeof Adapter.openBrowserSession = async (url) => {
  location.assign(url);
  return { type: 'cancelled' };
};
