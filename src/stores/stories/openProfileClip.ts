/*
 * Opens a profile clip in the story viewer, or tells the member why it can't be played. Known
 * obstacles are looked for first, and only then are the clip and its playlist mapped to stories
 * and handed to the viewer session. The result tells the caller which of the two happened, so it
 * needs no alert of its own.
 */
import { t } from '@i18n/i18n';

import { firstNonBlank } from '@/core/text/trim';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import {
  isPublicProfileClipPlayable,
  logPublicProfileClipFailure,
  mapPublicProfileClipToStory,
  type PublicProfileClip,
} from '@/domain/profile/content/publicProfileClips';
import { showAppAlert } from '@/platform/feedback/alerts';
import type { PushRouter } from '@/services/shell/navigation/pushOnce';

import { openSceneStoryViewer } from './storyViewerSession';

const FAILURES = {
  creator_media_processing: { title: 'processingTitle', body: 'processingBody', result: 'unavailable' },
  missing_media_url: { title: 'unavailableTitle', body: 'missingMedia', result: 'unavailable' },
  clip_not_playable: { title: 'expiredTitle', body: 'expiredBody', result: 'expired' },
  open_failed: { title: 'unavailableTitle', body: 'retryBody', result: 'unavailable' },
} as const;

type ProfileClipOptions = {
  profileUserId?: string | null;
  viewerUserId?: string | null;
  playlist?: readonly PublicProfileClip[];
};

/**
 * The order decides which reason is shown: a clip without any address is reported as missing
 * media, although it may not be playable either.
 */
function findObstacle(clip: PublicProfileClip): keyof typeof FAILURES | null {
  const address = firstNonBlank(clip.mediaUrl, clip.imageUrl);
  if (!address) return 'missing_media_url';
  // Owners get past this check with a placeholder, so for them the playability check alone
  // decides.
  if (isCreatorMediaPlaceholderUrl(address) && !clip.owner) return 'creator_media_processing';
  return isPublicProfileClipPlayable(clip) ? null : 'clip_not_playable';
}

export function openProfilePulseClip(
  router: PushRouter,
  clip: PublicProfileClip,
  { playlist = [], ...people }: ProfileClipOptions = {},
): 'opened' | 'unavailable' | 'expired' {
  // Logs the precise reason, while the caller gets the coarser result: three of the four reasons
  // end as "unavailable".
  function fail(reason: keyof typeof FAILURES, cause?: unknown) {
    const { title, body, result } = FAILURES[reason];
    logPublicProfileClipFailure({ ...people, clipId: clip.clipId, reason, cause });
    showAppAlert(t(`profile.scenePlayback.${title}`), t(`profile.scenePlayback.${body}`));
    return result;
  }

  const obstacle = findObstacle(clip);
  if (obstacle) return fail(obstacle);

  // Errors from mapping or navigation also end in an alert instead of reaching the caller.
  try {
    const story = mapPublicProfileClipToStory(clip);
    const stories = playlist.filter(isPublicProfileClipPlayable).map(mapPublicProfileClipToStory);
    // Without playable playlist entries, the clip plays alone. Otherwise the playlist must contain
    // the clip itself, because the viewer looks it up by id and reports "expired" if it isn't
    // found.
    const outcome = openSceneStoryViewer(router, stories.length > 0 ? stories : [story], story);
    // The clip passed the first check but was filtered out by the viewer session. This case gets a
    // shorter alert and isn't logged as a failure.
    if (outcome === 'expired')
      showAppAlert(t('profile.scenePlayback.expiredShortTitle'), t('profile.scenePlayback.expiredShortBody'));
    return outcome;
  } catch (error) {
    return fail('open_failed', error);
  }
}
