import { useRouter } from 'expo-router';
import { useMemo } from 'react';

import { trackEventCardOpened } from '@/core/analytics/events';
import type { ActivityPressTarget } from '@/domain/following/activity/activityTarget';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { prefetchEventDetailHeroImage } from '@/hooks/imagery/imagePrefetch';
import { useOpenMember } from '@/hooks/shell/useOpenMember';
import { useOpenStory } from '@/hooks/stories/useOpenStory';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { selectIsEventSaved, useSavedEventsStore } from '@/stores/events/useSavedEventsStore';
import { resolveEventDetailCard } from '@/stores/pulse/pulseCardCache';

function toggleSave(eventId: string) {
  const store = useSavedEventsStore.getState();
  return store.setSaved(eventId, !selectIsEventSaved(store, eventId));
}

export function useFollowingActions() {
  const router = useRouter();
  const openStory = useOpenStory();
  const openMember = useOpenMember();
  const { requireAuthAction } = useRequireAuthAction();

  return useMemo(() => {
    function openEvent(eventId: string) {
      trackEventCardOpened(eventId, 'following');
      const card = resolveEventDetailCard(eventId);
      if (card) prefetchEventDetailHeroImage({ ...card, eventId });
      pushEventDetailOnce(router, { id: eventId });
    }

    function openTarget(target: ActivityPressTarget): void {
      switch (target.type) {
        case 'story_viewer':
          return openStory(target.story, target.playlist);
        case 'event':
          return openEvent(target.id);
        case 'post':
          return router.push({ pathname: '/pulse/post/[id]', params: { id: target.id } });
        case 'place':
          return router.push({ pathname: '/place/[id]', params: { id: target.id } });
        case 'team':
          return router.push({ pathname: '/team/[code]', params: { code: target.id } });
        case 'member':
          return openMember({ userId: target.id });
        case 'entity':
          return openEntityProfile(router, { ...target, key: target.id });
      }
    }

    const toggleBookmark = (targetId: string) =>
      void requireAuthAction(() => toggleSave(targetId), { actionType: 'save_event', targetId });

    return { openEvent, openTarget, toggleBookmark };
  }, [openMember, openStory, requireAuthAction, router]);
}
