import { listSetting } from './settings';

export const TICKETMASTER_IMAGE_DOMAINS = listSetting(
  'TICKETMASTER_IMAGE_DOMAINS',
  process.env.EXPO_PUBLIC_TICKETMASTER_IMAGE_DOMAINS,
  ['ticketmaster.com', 'ticketm.net'],
).map((domain) => domain.toLowerCase());

/** If true, events don't use the built-in pictures that the app has for certain events and venues. */
export const EVENT_IMAGES_REMOTE_ONLY: boolean = true;

/** After this time, an event shows a fallback picture until its own picture arrives. */
export const EVENT_REMOTE_IMAGE_LOAD_TIMEOUT_MS = 6000;

/** Ticketmaster's terms: how long its content may be cached, and how soon withdrawn content must be removed. */
export const TICKETMASTER_CONTENT_MAX_CACHE_HOURS = 24;
export const TICKETMASTER_CONTENT_REMOVAL_SLA_HOURS = 24;
