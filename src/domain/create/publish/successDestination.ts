import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { isOneOf } from '@/core/values/read';
import { resolveGoLiveCameraRoute } from '@/domain/live/host/goLiveRoutes';
import type { RouteHref } from '@/domain/shell/routeHref';
import { mapPulseClipRowToStory } from '@/domain/stories/followingStories';
import type { StoryItem } from '@/domain/stories/storyItem';

import {
  type CreatePublishOutcome,
  type CreateSuccessVariant,
  resolveOutcomeEventId,
} from './publishOutcome';

export type CreateSuccessDestination =
  | { type: 'live_camera'; href: RouteHref }
  | { type: 'event'; eventId: string }
  | { type: 'scene_viewer'; story: StoryItem }
  | { type: 'pulse' }
  | { type: 'create' };

export function storyFromPublishOutcome(outcome: CreatePublishOutcome): StoryItem | null {
  const id = trimToNull(outcome.serverClipId);
  if (!id) return null;
  const { mediaUrl, contentKind, mediaType, placeId, title, caption, creatorId } = outcome;
  return mapPulseClipRowToStory({
    id,
    creatorId,
    creatorName: firstNonBlank(outcome.creatorName, title) ?? 'Scene',
    imageUrl: mediaUrl,
    mediaUrl,
    contentKind,
    mediaType,
    caption,
    isLive: false,
    createdAt: nowIso(),
    eventId: outcome.serverEventId,
    placeId,
  });
}

export function resolveCreateSuccessPrimaryDestination(
  outcome: CreatePublishOutcome,
  variant: CreateSuccessVariant,
): CreateSuccessDestination {
  const { liveSessionId, liveSessionStatus } = outcome;
  if (variant === 'live_session' && liveSessionStatus === 'live' && liveSessionId) {
    return {
      type: 'live_camera',
      href: resolveGoLiveCameraRoute({ sessionId: liveSessionId, variant: 'general' }),
    };
  }
  if (variant === 'pulse_highlight') return { type: 'pulse' };

  const eventId = resolveOutcomeEventId(outcome);
  if (variant === 'event' && eventId) return { type: 'event', eventId };
  if (variant === 'event' || variant === 'live_session' || variant === 'pulse_post')
    return { type: 'create' };

  const story = storyFromPublishOutcome(outcome);
  return story ? { type: 'scene_viewer', story } : { type: 'pulse' };
}

const TAB_ROUTES = ['/(tabs)', '/(tabs)/', '/(tabs)/pulse', '/(tabs)/create'];

/** A member who started on a specific screen, such as an event's room, returns there without the success screen. */
export function shouldOpenCreateSuccessScreen(returnTo: string | null | undefined): boolean {
  const route = trimToNull(returnTo);
  return route === null || isOneOf(route, TAB_ROUTES);
}
