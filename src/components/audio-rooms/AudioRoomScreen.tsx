import { useRouter } from 'expo-router';
import { SectionList, StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LiveRegion } from '@design/states/LiveRegion';
import { Notice } from '@design/states/Notice';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isAudioRoomsFeatureEnabled } from '@/domain/audio-rooms/audioRoom';
import { resolveAudioRoomUiState } from '@/domain/audio-rooms/audioRoomState';
import { useAudioRoom, useAudioRoomStatus } from '@/hooks/audio-rooms/useAudioRoom';
import { useAudioRoomModeration } from '@/hooks/audio-rooms/useAudioRoomModeration';
import { useAudioRoomVisit } from '@/hooks/audio-rooms/useAudioRoomVisit';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { showAppAlert } from '@/platform/feedback/alerts';
import { stopsInBackground } from '@/platform/live/roomSound';
import { closeAudioRoom } from '@/services/audio-rooms/audioRooms';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { showToast } from '@/stores/shell/useAppToastStore';

import { AudioRoomControls } from './AudioRoomControls';
import { ParticipantRow } from './ParticipantRow';

export function AudioRoomScreen({ roomId }: { roomId: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const viewerId = useSessionOwnerId();
  const { requireAuthAction } = useRequireAuthAction();
  const { room, notFound, ...status } = useAudioRoomStatus(roomId);
  const roster = useAudioRoom(roomId);
  const visit = useAudioRoomVisit(roomId, { isClosed: room?.status === 'closed', myRole: roster.myRole });
  const { moderate, busyId } = useAudioRoomModeration(roomId);

  const state = resolveAudioRoomUiState(
    {
      featureEnabled: isAudioRoomsFeatureEnabled(),
      notFound,
      roomStatus: room?.status,
      wasRemoved: visit.wasRemoved,
      errorMessage: visit.errorMessage,
      connectionState: visit.connection,
    },
    t,
  );
  // Check both the roster and the room, because either read may have failed.
  const isHost = roster.myRole === 'host' || room?.hostId === viewerId;
  const leave = () => goBackOrHome(router);
  function refresh() {
    void roster.refresh();
    void status.refresh();
  }

  if (['unavailable', 'not_found', 'ended', 'kicked'].includes(state.phase))
    return (
      <Screen title={room?.title ?? t('audioRoom.title')} onBack={leave} testID="audio-room">
        <EmptyState variant="card" icon="mic-off-outline" title={state.title} body={state.detail} />
      </Screen>
    );

  async function end() {
    const result = await closeAudioRoom(roomId);
    if (result.ok) void status.refresh();
    else showToast(result.error.userMessage);
  }
  const confirmEnd = () =>
    showAppAlert(t('audioRoom.endTitle'), t('audioRoom.endBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('audioRoom.end'), style: 'destructive', onPress: () => void end() },
    ]);

  const speakers = roster.participants.filter(({ role }) => role !== 'listener');
  const listeners = roster.participants.filter(({ role }) => role === 'listener');
  const sections = [
    { title: t('audioRoom.speaking'), data: speakers },
    { title: t('audioRoom.listening'), data: listeners },
  ].filter(({ data }) => data.length > 0);

  return (
    <Screen
      scroll={false}
      title={room?.title ?? t('audioRoom.title')}
      onBack={leave}
      actions={
        <OvActionButton
          tone={isHost ? 'danger' : 'secondary'}
          label={t(isHost ? 'audioRoom.end' : 'audioRoom.leave')}
          onPress={isHost ? confirmEnd : leave}
          style={styles.pill}
        />
      }
      footer={
        <AudioRoomControls
          role={roster.myRole}
          isConnected={state.phase === 'active'}
          maySpeak={visit.maySpeak}
          isMicrophoneOn={visit.isMicrophoneOn}
          isHandRaised={roster.myHandRaised}
          onToggleMicrophone={() => void visit.toggleMicrophone()}
          onToggleHand={() => void roster.setHandRaised(!roster.myHandRaised)}
        />
      }
      testID="audio-room"
    >
      <SectionList
        sections={sections}
        keyExtractor={({ userId }) => userId}
        stickySectionHeadersEnabled={false}
        ListHeaderComponent={
          <View style={styles.state}>
            {state.phase === 'active' && (
              <Badge tone="live" label={t('known.matchLive')} style={styles.badge} />
            )}
            <LiveRegion says={[state.title, state.detail]}>
              <Text role="heading" variant="sectionHeading">
                {state.title}
              </Text>
              <Text variant="supporting" color="v3TextSecondary">
                {state.detail}
              </Text>
              {stopsInBackground && state.phase === 'active' && (
                <Text variant="supporting" color="v3TextSecondary">
                  {t('audioRoom.stayInApp')}
                </Text>
              )}
            </LiveRegion>
            {state.canRetry && viewerId && <OvActionButton label={t('common.retry')} onPress={visit.retry} />}
            {state.canRetry && !viewerId && (
              <OvActionButton
                label={t('common.signIn')}
                onPress={() => void requireAuthAction(visit.retry, { actionType: 'comment' })}
              />
            )}
            {visit.isMicrophoneSilent && <Notice tone="warning" message={t('states.microphoneSilent')} />}
            {visit.isSoundHeldBack && (
              <Notice
                message={t('audioRoom.tapToHear')}
                actionLabel={t('audioRoom.hear')}
                onAction={() => void visit.startSound()}
              />
            )}
            {(roster.error || status.hasFailed) && !visit.errorMessage && (
              <InlineError message={t('errors.refreshFailed')} onRetry={refresh} />
            )}
          </View>
        }
        renderSectionHeader={({ section }) => (
          <Text role="heading" variant="cardTitle" color="v3TextSecondary" style={styles.heading}>
            {section.title}
          </Text>
        )}
        renderItem={({ item }) => (
          <ParticipantRow
            participant={item}
            isMe={item.userId === viewerId}
            moderate={isHost && item.userId !== viewerId ? moderate : undefined}
            isBusy={busyId === item.userId}
          />
        )}
        contentContainerStyle={styles.content}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  pill: { minHeight: 44, paddingHorizontal: 18, borderRadius: 22 },
  content: { paddingBottom: 24 },
  state: { gap: 12, paddingVertical: 12, paddingHorizontal: Spacing.screenPadding },
  badge: { alignSelf: 'flex-start' },
  heading: { paddingTop: 16, paddingBottom: 4, paddingHorizontal: Spacing.screenPadding },
});
