import type * as Adapter from './browserSession';

/** The page itself goes to the provider, and the sign-in ends on the callback route of a new page load. */
export const openBrowserSession: typeof Adapter.openBrowserSession = async (url) => {
  location.assign(url);
  return { type: 'cancelled' };
};
