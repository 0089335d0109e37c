import { listSetting } from './settings';

export const TICKETMASTER_IMAGE_DOMAINS = listSetting(
  'TICKETMASTER_IMAGE_DOMAINS',
  process.env.EXPO_PUBLIC_TICKETMASTER_IMAGE_DOMAINS,
  ['ticketmaster.com', 'ticketm.net'],
).map((domain) => domain.toLowerCase());
