import { createMemberStore } from '@/core/storage/memberStore';
import { isStringList } from '@/core/values/read';
import type { StoryItem } from '@/domain/stories/storyItem';

/** More than a day's stories, after which they are gone. */
const MAX_REMEMBERED = 300;

/** Pulse and Following give a clip's story ids of their own. */
export const watchedKeyOf = ({ clipId, id }: StoryItem) => clipId ?? id;

type Watched = { watchedIds: readonly string[] };
type WatchedActions = {
  load: () => Promise<unknown>;
  note: (story: StoryItem) => void;
};

/** The stories that the member has opened, kept on this device. */
export const useWatchedStoriesStore = createMemberStore<Watched, WatchedActions>({
  feature: 'stories',
  empty: { watchedIds: [] },
  stored: { watchedIds: { key: 'lumaroo:watched-stories:v1', isData: isStringList } },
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
