/*
 * Gives an event the common target shape and turns any target into the lower-case text that
 * matching searches. Both functions cache per object, and the text builder relies on
 * eventToDiscoveryTarget returning the same target for the same event.
 */
import { readEventCategory } from '@/domain/events/categories/fanEventPredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { memoizeByObject } from '../memoizeByObject';
import { buildSceneDiscoveryHaystack, joinLowerCase, type SceneDiscoveryTarget } from './sceneTarget';

export type FanPassportDiscoveryTarget = SceneDiscoveryTarget;

export const eventToDiscoveryTarget = memoizeByObject(
  (event: DiscoveryEvent): FanPassportDiscoveryTarget => ({
    title: event.title,
    description: event.description,
    tags: event.tags,
    category: readEventCategory(event),
    venueType: event.venue.type,
    venueName: event.venue.name,
    cityName: event.venue.location.city,
    cityKey: event.cityKey,
    isVerified: event.venue.verified,
    event,
  }),
);

export const buildFanPassportDiscoveryHaystack = memoizeByObject(
  (target: FanPassportDiscoveryTarget): string => {
    const own = buildSceneDiscoveryHaystack(target);
    const { event } = target;
    // If the target was built from the event itself, it already contains the event's text.
    if (!event || target === eventToDiscoveryTarget(event)) return own;
    const { title, description, venue, tags } = event;
    // A target made separately may lack some of the event's words, so they are added after its own
    // text.
    return joinLowerCase([
      own,
      title,
      description,
      venue.name,
      venue.location.city,
      readEventCategory(event),
      venue.type,
      ...tags,
    ]);
  },
);
