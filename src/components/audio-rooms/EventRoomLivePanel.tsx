import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PaneScroll } from '@/components/event-room/PaneScroll';
import { EventBroadcasts } from '@/components/live/EventBroadcasts';
import type { AudioRoom } from '@/domain/audio-rooms/audioRoom';
import { useEventRoomAudioRooms } from '@/hooks/audio-rooms/useEventRoomAudioRooms';
import { useMemberPress } from '@/hooks/auth/useMemberPress';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useHostNames } from '@/hooks/live/useHostNames';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import { useInSight } from '@/hooks/shell/useInSight';
import { notifyAudioRoomOpened, openAudioRoom } from '@/services/audio-rooms/audioRooms';
import { showToast } from '@/stores/shell/useAppToastStore';

interface EventRoomLivePanelProps {
  eventId: string;
  blockedUserIds: ReadonlySet<string>;
  isVisible: boolean;
}

export function EventRoomLivePanel({ eventId, blockedUserIds, isVisible }: EventRoomLivePanelProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const viewerId = useSessionOwnerId();
  const isInSight = useInSight();
  const { isLoading, error, refresh, ...live } = useEventRoomAudioRooms(eventId, isVisible);
  useReloadOnReturn(refresh);
  const rooms = live.rooms.filter(({ hostId }) => !blockedUserIds.has(hostId));
  const nameHost = useHostNames(
    eventId,
    rooms.map(({ hostId }) => hostId),
  );
  const [isComposing, setIsComposing] = useState(false);
  const startRoom = useMemberPress(`audio-room:${eventId}`, () => setIsComposing(true), {
    actionType: 'comment',
    targetId: eventId,
  });

  function enter({ id, hostId }: AudioRoom) {
    // Notify the host's followers when the host enters the room, and not when the room is created. The host may leave
    // this screen while the room is being created, and enter it later from the list. The backend sends the
    // notifications only once.
    if (hostId === viewerId) void notifyAudioRoomOpened(id);
    router.push({ pathname: '/room/[roomId]', params: { roomId: id } });
  }

  async function start(title: string) {
    const result = await openAudioRoom({ eventId, title });
    if (!result.ok) return showToast(result.error.userMessage);
    setIsComposing(false);
    void refresh();
    if (isInSight()) enter(result.data);
  }

  return (
    <PaneScroll testID="event-room-live">
      <EventBroadcasts eventId={eventId} blockedUserIds={blockedUserIds} isVisible={isVisible} />
      {isComposing ? (
        <RoomComposer onStart={start} onCancel={() => setIsComposing(false)} />
      ) : (
        <OvActionButton label={t('events.audioRoomStart')} onPress={startRoom} />
      )}
      {rooms.length > 0 && (
        <ListGroup>
          {rooms.map((room) => (
            <ListRow
              key={room.id}
              icon="radio"
              title={room.title}
              subtitle={t('events.audioRoomSpeakerLimit', { count: room.maxSpeakers })}
              note={nameHost(room.hostId)}
              onPress={() => enter(room)}
              testID={`audio-room-${room.id}`}
            />
          ))}
        </ListGroup>
      )}
      {isLoading && <LoadingState variant="spinner" />}
      <InlineError message={error} onRetry={() => void refresh()} />
      {rooms.length === 0 && !isLoading && !error && !isComposing && (
        <EmptyState variant="card" icon="radio-outline" title={t('events.audioRoomsEmpty')} />
      )}
    </PaneScroll>
  );
}

interface RoomComposerProps {
  onStart: (title: string) => Promise<void>;
  onCancel: () => void;
}

function RoomComposer({ onStart, onCancel }: RoomComposerProps) {
  const { t } = useAppTranslation();
  const [title, setTitle] = useState('');
  const { running, attempt } = useSingleAttempt<'start'>();
  const topic = title.trim();

  return (
    <View style={styles.composer}>
      <TextField
        autoFocus
        accessibilityLabel={t('events.audioRoomTitlePlaceholder')}
        placeholder={t('events.audioRoomTitlePlaceholder')}
        maxLength={80}
        value={title}
        onChangeText={setTitle}
      />
      <View style={styles.buttons}>
        <OvActionButton
          tone="secondary"
          label={t('common.cancel')}
          disabled={running !== null}
          onPress={onCancel}
          style={styles.button}
        />
        <OvActionButton
          label={t('common.start')}
          disabled={!topic}
          busy={running !== null}
          onPress={() => void attempt('start', () => onStart(topic))}
          style={styles.button}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  composer: { gap: 12 },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
