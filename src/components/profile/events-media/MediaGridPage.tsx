import { useRouter } from 'expo-router';
import { useState } from 'react';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { EmptyState } from '@design/states/EmptyState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MediaGrid } from '@/components/media/MediaGrid';
import { PulsePostCard } from '@/components/pulse/posts/PulsePostCard';
import { uniqueBy } from '@/core/values/lists';
import { buildMediaViewerRoute } from '@/domain/media/viewer/mediaViewerItems';
import {
  filterProfileSceneMedia,
  isProfileHighlight,
  OWN_MEDIA_FILTERS,
  type OwnMediaFilter,
} from '@/domain/profile/content/ownEvents';
import { isProfileMediaVideo } from '@/domain/profile/content/profileMedia';
import { isPublicProfileClipPlayable, listOwnClips } from '@/domain/profile/content/publicProfileClips';
import type { Profile, ProfileMediaItem } from '@/domain/profile/profile';
import { useLaunchGeneralCreateAction } from '@/hooks/create/useLaunchGeneralCreateAction';
import {
  navigateToPulsePostContext,
  navigateToPulsePostDetail,
} from '@/services/pulse/navigation/postNavigation';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { openProfilePulseClip } from '@/stores/stories/openProfileClip';

/** Limits the thumbnails, because the grid draws all of them at once. */
const MAX_THUMBNAILS = 30;

export function MediaGridPage({ profile, limit }: { profile: Profile; limit?: number }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { launchCameraComposer } = useLaunchGeneralCreateAction();
  const [chosen, setChosen] = useState<OwnMediaFilter>('all');
  const { media, posts } = profile;
  const filters = OWN_MEDIA_FILTERS.filter(
    (filter) => filter === 'all' || filterProfileSceneMedia(media, filter).length > 0,
  );
  const filter = filters.length > 2 && filters.includes(chosen) ? chosen : 'all';
  // A capture that was posted as both a scene and a highlight has two entries with the same file. Show only one.
  const matches = uniqueBy(filterProfileSceneMedia(media, filter), ({ url, id }) => url || id);
  const items = matches.slice(0, limit ?? MAX_THUMBNAILS);
  const shownPosts = filter === 'all' ? posts.slice(0, limit) : [];

  /** Clips can be played as stories for 24 hours. After that, only their files can be opened. */
  function open(item: ProfileMediaItem) {
    const [clip] = listOwnClips(profile, [item]);
    if (clip && isPublicProfileClipPlayable(clip)) {
      const playlist = listOwnClips(profile, matches).filter(isPublicProfileClipPlayable);
      openProfilePulseClip(router, clip, { profileUserId: profile.id, playlist });
    } else if (item.url) {
      const gallery = items.map((shown) => ({
        id: shown.id,
        url: shown.url,
        type: isProfileMediaVideo(shown) ? 'video' : 'photo',
        ownerId: profile.id,
      }));
      router.push(buildMediaViewerRoute(gallery, item.id));
    } else if (item.eventId) {
      pushEventDetailOnce(router, { id: item.eventId });
    }
  }

  if (items.length + shownPosts.length === 0) {
    return (
      <EmptyState
        variant="card"
        icon="images-outline"
        title={t('profile.eventsMedia.noMediaTitle')}
        body={t('profile.eventsMedia.noMediaBody')}
        actionLabel={t('profile.eventsMedia.createScene')}
        onAction={() => launchCameraComposer({ initialMode: 'scene', sourceSurface: 'create_tab' })}
      />
    );
  }
  return (
    <>
      {filters.length > 2 && (
        <ChoiceRail
          bleeds
          label={t('profile.eventsMedia.media')}
          choices={filters.map((value) => ({ value, label: t(`profile.eventsMedia.filters.${value}`) }))}
          value={filter}
          onChange={setChosen}
        />
      )}
      <MediaGrid
        items={items.map((item) => ({
          ...item,
          isVideo: isProfileMediaVideo(item),
          isHighlight: isProfileHighlight(item),
        }))}
        onPressItem={open}
      />
      {shownPosts.map((post) => (
        <PulsePostCard
          key={post.id}
          compactProfile
          post={post}
          onOpenPost={() => navigateToPulsePostDetail(router, post)}
          onOpenContext={() => navigateToPulsePostContext(router, post)}
        />
      ))}
    </>
  );
}
