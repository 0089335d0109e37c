import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { firstNonBlank } from '@/core/text/trim';
import { CAMERA_COMPOSER_ROUTE } from '@/domain/create/composer/composerRoute';
import { resolveGoLiveDetailsRoute } from '@/domain/live/host/goLiveRoutes';
import {
  isCreatorMediaPublished,
  readCreatorMediaPlaceholder,
  resolveCreatorMediaUiState,
} from '@/domain/media/creatorMediaStatus';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useEndedLive } from '@/hooks/live/useEndedLive';
import { useCreatorMediaAssetStatus } from '@/hooks/media/useCreatorMediaAssetStatus';
import { useInSight } from '@/hooks/shell/useInSight';
import { useLeaveToTab } from '@/hooks/shell/useLeaveToTab';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { showAppAlert } from '@/platform/feedback/alerts';
import { deleteLiveScene } from '@/services/live/liveSessionWrites';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { LiveEndedPreviewCard } from './LiveEndedPreviewCard';

export function CreateLiveEndedScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const leaveToTab = useLeaveToTab();
  const isInSight = useInSight();
  const { requireAuthAction } = useRequireAuthAction();
  const sessionId = useRouteParam('sessionId')?.trim() || undefined;
  const variant = useRouteParam('variant');
  const cityName = useRouteParam('cityName');
  const { data, error: readError, isLoading, reload } = useEndedLive(sessionId);
  const [isDeleting, setDeleting] = useState(false);
  const [deleteError, setDeleteError] = useState<string | null>(null);

  const session = data?.session;
  const clip = data?.clip;
  const hasClips = clip === undefined ? (session?.clipCount ?? 0) > 0 : clip !== null;
  // If the clip's address is a placeholder, its file might not be published yet.
  const assetId = readCreatorMediaPlaceholder(clip?.mediaUrl);
  const assetStatus = useCreatorMediaAssetStatus(assetId);
  const isInWork = assetId !== null && !isCreatorMediaPublished(assetStatus);
  const isMissing = !sessionId || (data && !session);
  const missing = isMissing ? t('create.liveEnded.sessionNotFound') : null;

  async function remove(id: string) {
    setDeleting(true);
    setDeleteError(null);
    const removal = await deleteLiveScene(id);
    setDeleting(false);
    if (!removal.ok) setDeleteError(removal.error.userMessage || t('create.liveEnded.publishFailed'));
    else if (isInSight()) leaveToTab('create');
  }

  function confirmDelete(id: string) {
    showAppAlert(t('create.liveEnded.deleteConfirmTitle'), t('create.liveEnded.deleteConfirmBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      {
        text: t('create.liveEnded.deleteLive'),
        style: 'destructive',
        onPress: () => void requireAuthAction(() => remove(id), { actionType: 'create_event' }),
      },
    ]);
  }

  function createAgain() {
    router.dismissTo('/(tabs)/create');
    router.push(CAMERA_COMPOSER_ROUTE);
  }

  if (isLoading && !data)
    return (
      <Screen scroll={false}>
        <LoadingState variant="skeleton" />
      </Screen>
    );
  return (
    <Screen
      title={t('create.liveEnded.title')}
      onBack={() => goBackOrHome(router)}
      testID="live-ended-screen"
    >
      <Card style={styles.card}>
        <Text aria-hidden style={styles.mark}>
          ✅
        </Text>
        {!readError && (
          <Text variant="body" color="v3TextSecondary" style={styles.centred}>
            {isInWork
              ? resolveCreatorMediaUiState(assetStatus).subtitle
              : t(hasClips ? 'create.liveEnded.bodyWithClips' : 'create.liveEnded.bodyNoClips')}
          </Text>
        )}
        {clip && (
          <LiveEndedPreviewCard
            clip={clip}
            hasClips
            onPressPreview={() => router.push({ pathname: '/scene/[id]', params: { id: clip.clipId } })}
          />
        )}
        <InlineError
          message={deleteError ?? readError?.userMessage ?? missing}
          onRetry={readError && !deleteError ? () => void reload() : undefined}
        />
        <OvActionButton
          label={t('create.liveEnded.createAgain')}
          onPress={createAgain}
          testID="live-ended-create-again"
        />
        {sessionId && !isMissing && (
          <>
            <OvActionButton
              tone="secondary"
              label={t('create.liveEnded.manageLiveScene')}
              onPress={() =>
                router.push(
                  resolveGoLiveDetailsRoute({
                    sessionId,
                    variant,
                    cityName: firstNonBlank(cityName, session?.cityKey) ?? '',
                  }),
                )
              }
              testID="live-ended-manage"
            />
            <GhostButton
              label={t(isDeleting ? 'create.liveEnded.deleting' : 'create.liveEnded.deleteLive')}
              disabled={isDeleting}
              onPress={() => confirmDelete(sessionId)}
              testID="live-ended-delete"
            />
          </>
        )}
      </Card>
    </Screen>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 20 },
  mark: { fontSize: 40, lineHeight: 52, textAlign: 'center' },
  centred: { textAlign: 'center' },
});
