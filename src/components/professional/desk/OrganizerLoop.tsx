import { useRouter } from 'expo-router';

import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { ORGANIZER_LOOP, type OrganizerLoopAction } from '@/domain/professional/organizerMode';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { goHome, openTab } from '@/services/shell/navigation/leaveScreen';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

/** Explains step by step how one event wins the audience for the next. */
export function OrganizerLoop({ entityId }: { entityId: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const requestHomeMapScope = useHomeNavigationStore((store) => store.requestHomeMapScope);

  const open: Record<OrganizerLoopAction, () => void> = {
    create: () => openTab(router, '/(tabs)/create'),
    pulse: () => openTab(router, '/(tabs)/pulse'),
    map: () => {
      requestHomeMapScope('local');
      goHome(router);
    },
    analytics: () => router.push({ pathname: PROFILE_ROUTES.promoterAnalytics, params: { entityId } }),
  };

  return (
    <ListGroup title={t('settings.organizerMode.loop')}>
      {ORGANIZER_LOOP.map(({ id, action }, index) => (
        <ListRow
          key={id}
          title={`${index + 1}. ${t(`settings.organizerMode.loopStep.${id}`)}`}
          onPress={action ? open[action] : undefined}
        />
      ))}
    </ListGroup>
  );
}
