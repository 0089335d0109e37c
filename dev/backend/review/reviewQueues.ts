import { EVENTS } from './queues/events';
import { GUIDES } from './queues/guides';
import { MEDIA } from './queues/media';
import { PLACES } from './queues/places';
import { PROFILES } from './queues/profiles';
import { REPORTS } from './queues/reports';
import type { ReviewQueue } from './queues/reviewQueue';

/** In the order in which the review page shows them. */
export const REVIEW_QUEUES: Record<string, ReviewQueue> = {
  ...REPORTS,
  ...EVENTS,
  ...MEDIA,
  ...PLACES,
  ...PROFILES,
  ...GUIDES,
};
