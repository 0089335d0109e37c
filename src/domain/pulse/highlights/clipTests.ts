/*
 * Sorts a single clip by yes-or-no tests: live, highlight, event moment or nearby. The tests keep
 * no state; where time matters, they take a `nowMs` that defaults to the current time. The
 * highlight test depends on the live test, because a clip that is live now is no highlight, and
 * then applies either a strict rule for public uploads or a look at the pool kind. One clip can
 * pass several tests, such as highlight and nearby, so callers can't treat the results as
 * exclusive.
 */
import { backendSettings } from '@config/backend';

import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { discoveryHighlightExpiryMs } from '@/domain/stories/storySurface';

import type { PulseLiveClip } from '../clips/pulseLiveClip';
import { matchesPulseNearbyCity, type NearbyAnchor } from '../nearbyCity';
import { classifyContentPoolKind } from '../pools/poolKinds';
import { isEligibleForLiveHighlightsClip } from '../pools/surfacePools';
import { isPulseGoLiveBroadcast } from '../selection/goLive';
import { isPulseNearbyVideoMoment, mapVideoTileToMoment } from '../video/momentRanking';

export type ListAnchor = NearbyAnchor & { cityKey?: string | null };

const HIGHLIGHT_POOL_KINDS = ['youtube_highlight', 'live_highlight', 'event_video_moment'];

/** Accepts https addresses, and those of the backend itself, which has no certificate in local development. */
export function isPublishedMediaUrl(url: string | undefined): url is string {
  // The slash after the backend address ends the host and port, so a backend on port 80 doesn't
  // also admit one on port 8080. The check for an empty address comes first, because otherwise
  // every path that begins with a slash would pass.
  const { url: backendUrl } = backendSettings;
  return (
    url !== undefined &&
    (url.startsWith('https://') || (backendUrl !== '' && url.startsWith(`${backendUrl}/`)))
  );
}

/** A recording keeps the id of its live session, so the id alone doesn't prove that the clip is live. */
export function isPulseActiveLiveClip(clip: PulseLiveClip, nowMs = currentTime()): boolean {
  if (trimToNull(clip.liveSessionId)) return isPulseGoLiveBroadcast(clip, nowMs);
  return clip.isLive || clip.youtube?.pipelineSourceType === 'youtube_live';
}

export function isNativePublicDiscoveryHighlight(clip: PulseLiveClip, nowMs = currentTime()): boolean {
  return (
    clip.publicDiscoveryEligible === true &&
    clip.isHighlight === true &&
    !(clip.isLive || clip.youtube || clip.derivedFromEvent || trimToNull(clip.liveSessionId)) &&
    isPublishedMediaUrl(clip.imageUrl) &&
    discoveryHighlightExpiryMs(clip, nowMs) !== null
  );
}

export function isPulseHighlightContentClip(clip: PulseLiveClip, nowMs = currentTime()): boolean {
  if (!isEligibleForLiveHighlightsClip(clip) || isPulseActiveLiveClip(clip, nowMs)) return false;

  // Any defined `publicDiscoveryEligible`, even false, sends a highlight without a session to the
  // strict test. With false it fails there and gets no second chance through its pool kind.
  const isMembersHighlight =
    clip.publicDiscoveryEligible !== undefined && clip.isHighlight && !trimToNull(clip.liveSessionId);
  return isMembersHighlight
    ? isNativePublicDiscoveryHighlight(clip, nowMs)
    : HIGHLIGHT_POOL_KINDS.includes(classifyContentPoolKind(clip));
}

export function isPulseEventMomentClip(clip: PulseLiveClip): boolean {
  return clip.derivedFromEvent === true || trimToNull(clip.eventId) !== null;
}

export function isPulseNearbyListClip(clip: PulseLiveClip, anchor: ListAnchor): boolean {
  const cityKey = firstNonBlank(anchor.backendCityKey, anchor.cityKey);
  if (clip.youtube) {
    // The override follows the spread, so the nearby test treats the video as not made by a user,
    // whatever the mapping set.
    const moment = { ...mapVideoTileToMoment(clip, clip.youtube), isUserGenerated: false };
    return isPulseNearbyVideoMoment(moment, { cityKey, cityName: anchor.cityName });
  }
  // Without an event, a session, a content kind or a creator, a clip isn't nearby even when its
  // city matches.
  const hasOrigin =
    clip.derivedFromEvent === true ||
    firstNonBlank(clip.liveSessionId, clip.contentKind, clip.creatorId) !== null;
  return hasOrigin && matchesPulseNearbyCity(clip, { backendCityKey: cityKey, cityName: anchor.cityName });
}
