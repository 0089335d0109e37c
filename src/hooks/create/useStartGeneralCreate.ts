import { useRouter } from 'expo-router';

import { t } from '@i18n/i18n';

import { trackCreateStarted } from '@/core/analytics/events';
import { captureAccount } from '@/core/session/account';
import { type GeneralCreateActionId, generalCreateActions } from '@/domain/create/createActions';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useInSight } from '@/hooks/shell/useInSight';
import { showAppAlert } from '@/platform/feedback/alerts';
import { fetchMyCuratorEntityId } from '@/services/curated/curatorProfile';

import { startNewEventCanvas } from './startNewEventCanvas';
import { useLaunchGeneralCreateAction } from './useLaunchGeneralCreateAction';

export function useStartGeneralCreate() {
  const router = useRouter();
  const isInSight = useInSight();
  const { requireAuthAction } = useRequireAuthAction();
  const { launchCameraComposer } = useLaunchGeneralCreateAction();

  /** Lists belong to a curator profile. A member without such a profile creates one first. */
  async function openListEditor() {
    const account = captureAccount();
    const curator = await fetchMyCuratorEntityId();
    if (!account.isCurrent() || !isInSight()) return;
    if (!curator.ok) return showAppAlert(t('curatorDraftV41.unavailable'), curator.error.userMessage);
    const curatorEntityId = curator.data;
    if (curatorEntityId) router.push({ pathname: '/curated-list/create', params: { curatorEntityId } });
    else router.push('/curator/create');
  }

  return function onStartGeneralCreate(actionId: GeneralCreateActionId): void {
    const { analyticsEntry, route, cameraMode } = generalCreateActions[actionId];
    if (cameraMode) return launchCameraComposer({ initialMode: cameraMode, sourceSurface: 'create_tab' });

    const start = () => {
      trackCreateStarted(analyticsEntry);
      if (actionId === 'create_event') return startNewEventCanvas(() => router.push(route));
      if (actionId === 'curated_list') return openListEditor();
      return router.push(route);
    };
    void requireAuthAction(start, {
      actionType: 'create_event',
      message: t(`create.actions.${actionId}.authMessage`),
    });
  };
}
