import { router, useFocusEffect } from 'expo-router';
import { useCallback } from 'react';

import { t } from '@i18n/i18n';

import { isAppInForeground } from '@/core/realtime/foreground';
import { isCurrentSessionOwner } from '@/core/session/account';
import { readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import {
  resolveTravelExtensionReminder,
  type TravelExtensionReminder,
} from '@/domain/travel/travelLifecycle';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { showAppAlert } from '@/platform/feedback/alerts';
import { useProfileStore } from '@/stores/profile/useProfileStore';

const REMINDER_MARK_KEY = 'oravine:travel-extension-reminder:v1';

/** Prevents a second dialog even if the device can't store that it was shown. */
let lastHandledMark: string | undefined;

function readCurrentReminder(owner: string): TravelExtensionReminder | null {
  const { profile } = useProfileStore.getState();
  return isCurrentSessionOwner(owner) && profile?.id === owner
    ? resolveTravelExtensionReminder(profile.travelMode)
    : null;
}

function askToExtend(owner: string, { key, city, endsToday }: TravelExtensionReminder): void {
  function extend() {
    if (readCurrentReminder(owner)?.key !== key) return;
    router.push({ pathname: PROFILE_ROUTES.travelMode, params: { extendTripKey: key } });
  }

  showAppAlert(
    t('travelMode.extensionReminder.title'),
    t(`travelMode.extensionReminder.${endsToday ? 'today' : 'tomorrow'}`, { city }),
    [
      // Don't add a "cancel" button. Tapping outside would then answer the question, which isn't asked again for the
      // same dates.
      { text: t('travelMode.extensionReminder.keepDates') },
      { text: t('travelMode.extensionReminder.extend'), onPress: extend },
    ],
  );
}

async function remindIfDue(owner: string, isArmed: () => boolean): Promise<void> {
  const reminder = readCurrentReminder(owner);
  const mark = JSON.stringify([owner, reminder?.key]);
  if (!reminder || mark === lastHandledMark) return;

  const shownKey = await readOwnedAsyncJson({
    key: REMINDER_MARK_KEY,
    fallback: null,
    isData: (data) => typeof data === 'string',
    feature: 'travelMode',
    source: 'extensionReminder',
  });
  const isStillDue = readCurrentReminder(owner)?.key === reminder.key && mark !== lastHandledMark;
  if (!isStillDue || !isArmed() || !isAppInForeground()) return;

  lastHandledMark = mark;
  if (shownKey === reminder.key) return;
  writeOwnedAsyncJson(REMINDER_MARK_KEY, reminder.key, { expectedOwnerId: owner }).catch(() => undefined);
  askToExtend(owner, reminder);
}

export function useTravelExtensionReminder(enabled: boolean): void {
  const owner = useSessionOwnerId();
  const trip = useProfileStore((state) => state.profile?.travelMode);

  useFocusEffect(
    useCallback(() => {
      if (!enabled || !owner || !trip?.isActive) return undefined;

      let isArmed = true;
      const check = () => void remindIfDue(owner, () => isArmed);
      check();
      const unsubscribe = subscribeToMinuteTicks(check);
      return () => {
        isArmed = false;
        unsubscribe();
      };
    }, [enabled, owner, trip]),
  );
}
