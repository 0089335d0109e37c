import type * as Adapter from './incomingLinks';

// This is read when the page loads, before the router changes the address.
const launchUrl = globalThis.location?.href ?? null;

export const getLaunchUrl: typeof Adapter.getLaunchUrl = async () => launchUrl;

/** In a browser every link is a new page load. */
export const subscribeToIncomingLinks: typeof Adapter.subscribeToIncomingLinks = () => () => undefined;

export const getPageOrigin: typeof Adapter.getPageOrigin = () => location.origin;

export const forgetLinkCredentials: typeof Adapter.forgetLinkCredentials = () =>
  history.replaceState(history.state, '', location.pathname);
