import { createMemberStore } from '@/core/storage/memberStore';
import { isRecord } from '@/core/values/read';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import {
  type NotificationIntelligenceCapState,
  recordShownSuggestions,
  UNUSED_INTELLIGENCE_CAPS,
} from '@/domain/notifications/suggestions';

type Intelligence = { capState: NotificationIntelligenceCapState };

type IntelligenceActions = {
  load: () => Promise<void>;
  recordShown: (suggestions: readonly NotificationItem[]) => void;
  reservePush: (notificationKey: string) => boolean;
};

const isCapState = (data: unknown): data is NotificationIntelligenceCapState =>
  isRecord(data) && Array.isArray(data.shownKeys) && Array.isArray(data.pushAttemptedKeys);

/** Remembers which suggestions this device has shown and pushed, to limit how many the member gets. */
export const useNotificationIntelligenceStore = createMemberStore<Intelligence, IntelligenceActions>({
  feature: 'notifications',
  empty: { capState: UNUSED_INTELLIGENCE_CAPS },
  stored: { capState: { key: 'oravine:notification_intelligence_caps:v1', isData: isCapState } },

  actions: ({ get, refresh, apply }) => ({
    async load() {
      await refresh({ maxAgeMs: Infinity });
    },
    recordShown: (suggestions) =>
      apply(({ capState }) => ({ capState: recordShownSuggestions(capState, suggestions) })),
    reservePush(notificationKey) {
      if (get().capState.pushAttemptedKeys.includes(notificationKey)) return false;
      apply(({ capState }) => ({
        capState: { ...capState, pushAttemptedKeys: [...capState.pushAttemptedKeys, notificationKey] },
      }));
      return true;
    },
  }),
});
