import { listSetting } from './settings';

export const TICKETMASTER_IMAGE_DOMAINS = listSetting(
  'TICKETMASTER_IMAGE_DOMAINS',
  process.env.EXPO_PUBLIC_TICKETMASTER_IMAGE_DOMAINS,
  ['ticketmaster.com', 'ticketm.net'],
).map((domain) => domain.toLowerCase());

/** While on, an event shows a remote picture or the placeholder, never the picture of a seed event. */
export const EVENT_IMAGES_REMOTE_ONLY: boolean = true;

/** How long a surface waits for an event's picture before it shows the placeholder. */
export const EVENT_REMOTE_IMAGE_LOAD_TIMEOUT_MS = 6000;

/** Ticketmaster's terms: how long its content may be kept, and how soon it must go once it is withdrawn. */
export const TICKETMASTER_CONTENT_MAX_CACHE_HOURS = 24;
export const TICKETMASTER_CONTENT_REMOVAL_SLA_HOURS = 24;
