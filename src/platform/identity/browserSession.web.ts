import type * as Adapter from './browserSession';

/** Leaves the app for the provider's page. The sign-in is finished by the app's callback route, in a new page load. */
export const openBrowserSession: typeof Adapter.openBrowserSession = async (url) => {
  location.assign(url);
  return { type: 'cancelled' };
};
