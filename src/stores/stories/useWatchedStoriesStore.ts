import { createMemberStore } from '@/core/storage/memberStore';
import { isStringList } from '@/core/values/read';
import type { StoryItem } from '@/domain/stories/storyItem';

/** Enough for the stories of a day. Older ones have expired, so they needn't be remembered. */
const MAX_REMEMBERED = 300;

/** Pulse and Following use different story ids for the same clip, so use the clip's id if there is one. */
export const watchedKeyOf = ({ clipId, id }: StoryItem) => clipId ?? id;

type Watched = { watchedIds: readonly string[] };
type WatchedActions = {
  load: () => Promise<unknown>;
  note: (story: StoryItem) => void;
};

export const useWatchedStoriesStore = createMemberStore<Watched, WatchedActions>({
  feature: 'stories',
  empty: { watchedIds: [] },
  stored: { watchedIds: { key: 'lumaroo:watched-stories:v1', isData: isStringList, isOnlyHere: true } },
  actions: ({ get, refresh, apply }) => ({
    load: () => refresh({ maxAgeMs: Infinity }),
    note(story) {
      const key = watchedKeyOf(story);
      if (get().watchedIds.includes(key)) return;
      apply(({ watchedIds }) => ({
        watchedIds: [key, ...watchedIds.filter((id) => id !== key)].slice(0, MAX_REMEMBERED),
      }));
    },
  }),
});
