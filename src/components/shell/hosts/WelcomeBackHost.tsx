import { router, usePathname } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PushPermissionHost } from '@/components/notifications/PushPermissionHost';
import { currentTime } from '@/core/time/clock';
import { WEEK_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useContextualTip } from '@/hooks/shell/useContextualTip';
import { runAfterEventsReady } from '@/services/home/homeTabTiming';
import { readAccountCreatedAt } from '@/services/shell/accountAge';
import { markContextualTipSeen, PUSH_OFFER_TIP } from '@/services/shell/contextualTips';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

const TIP_ID = 'welcome_back';
const RETURNING_ACCOUNT_AGE_MS = 2 * WEEK_MS;
const PAUSE_AFTER_FEED_MS = 1000;

export function WelcomeBackHost() {
  const { t } = useAppTranslation();
  const isOnHome = usePathname() === '/';
  const userId = useSessionOwnerId();
  const { isDue, dismiss } = useContextualTip(TIP_ID);
  const [returningId, setReturningId] = useState<string>();
  const [welcomedId, setWelcomedId] = useState<string>();

  useEffect(() => {
    if (!userId || !isDue) return;
    return runAfterEventsReady(PAUSE_AFTER_FEED_MS, () => {
      void readAccountCreatedAt(userId).then((createdAt) => {
        const ageMs = currentTime() - (parseInstant(createdAt) ?? currentTime());
        if (ageMs >= RETURNING_ACCOUNT_AGE_MS) setReturningId(userId);
        // The account is new. Mark the greeting as seen, so that it doesn't appear when the account gets old enough.
        else if (createdAt) void markContextualTipSeen(userId, TIP_ID);
      });
    });
  }, [userId, isDue]);

  function stay() {
    dismiss();
    setWelcomedId(userId ?? undefined);
    if (userId) void markContextualTipSeen(userId, PUSH_OFFER_TIP);
  }

  function takeTour() {
    dismiss();
    router.push(PROFILE_ROUTES.quickTour);
  }

  function browseEvents() {
    stay();
    useHomeNavigationStore.getState().requestHomeView('events');
  }

  if (!returningId) return null;
  if (welcomedId === userId) return <PushPermissionHost />;
  return (
    <BottomSheet
      visible={isOnHome && isDue && returningId === userId}
      accessibilityLabel={t('welcomeBack.title')}
      onClose={stay}
      testID="welcome-back-sheet"
    >
      <Text aria-hidden variant="display" style={styles.centred}>
        👋
      </Text>
      <Text role="heading" variant="photoTitle" style={styles.centred}>
        {t('welcomeBack.title')}
      </Text>
      <Text variant="body" color="v3TextSecondary" style={[styles.centred, styles.body]}>
        {t('welcomeBack.body')}
      </Text>
      <OvActionButton label={t('welcomeBack.tour')} onPress={takeTour} />
      <OvActionButton tone="secondary" label={t('welcomeBack.browse')} onPress={browseEvents} />
      <GhostButton label={t('common.notNow')} onPress={stay} />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ centred: { textAlign: 'center' }, body: { marginBottom: 8 } });
