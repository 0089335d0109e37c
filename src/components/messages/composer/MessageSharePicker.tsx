import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { ListRow } from '@design/surfaces/ListRow';
import { useEditionColors } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCardCover } from '@/components/events/card/EventCardCover';
import { PulseClipPicture } from '@/components/pulse/clips/PulseClipPicture';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveDiscoveryEventTimeZone } from '@/domain/events/time/eventTimeZone';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { type ShareList, useSharePicker } from '@/hooks/messages/composer/useSharePicker';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { describeSharedClip, describeSharedEvent } from '@/services/messages/shareables';

interface MessageSharePickerProps {
  conversationId: string;
  visible: boolean;
  onClose: () => void;
}

export function MessageSharePicker({ conversationId, visible, onClose }: MessageSharePickerProps) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const { list, error, running, load, share, leaveList } = useSharePicker(conversationId, close);
  const { v3Accent } = useEditionColors();
  const titles = { events: t('dm.share.events'), clips: t('dm.share.highlights') };

  function close() {
    leaveList();
    onClose();
  }

  const rowState = (key: string) => ({
    busy: running === key,
    disabled: running !== null,
    trailing: running === key ? <ActivityIndicator color={v3Accent} /> : undefined,
  });

  const renderEvent = (event: DiscoveryEvent) => {
    const item = describeSharedEvent(event);
    const when = formatEventTime(event.startTime, {
      allDay: event.isAllDay,
      timeZone: resolveDiscoveryEventTimeZone(event),
    });
    return (
      <ListRow
        key={item.eventId}
        title={event.title}
        subtitle={joinLine(when, event.venue.name, event.venue.location.city)}
        numberOfLines={2}
        leading={<EventCardCover event={event} displaySize="thumb" style={styles.picture} />}
        {...rowState(item.eventId)}
        onPress={() => share(item)}
      />
    );
  };

  const renderClip = (clip: PulseLiveClip) => (
    <ListRow
      key={clip.id}
      title={clip.title}
      subtitle={joinLine(clip.creatorName, clip.city)}
      numberOfLines={2}
      leading={
        <View style={styles.picture}>
          <PulseClipPicture clip={clip} ownPictureOnly />
        </View>
      }
      {...rowState(clip.id)}
      onPress={() => share(describeSharedClip(clip))}
    />
  );

  const renderChoice = (kind: ShareList['kind'], title: string, subtitle: string) => (
    <ListRow
      icon={kind === 'events' ? 'calendar-outline' : 'film-outline'}
      title={title}
      subtitle={subtitle}
      {...rowState(kind)}
      onPress={() => load(kind)}
    />
  );

  return (
    <BottomSheet
      visible={visible}
      onClose={close}
      title={list ? titles[list.kind] : t('dm.share.title')}
      testID="message-share-picker"
    >
      {list && (
        <OvChip
          compact
          icon="chevron-back"
          label={t('common.back')}
          disabled={running !== null}
          onPress={leaveList}
          style={styles.back}
        />
      )}
      <InlineError message={error} />
      {!list && renderChoice('events', t('dm.share.event'), t('dm.share.eventBody'))}
      {!list && renderChoice('clips', t('dm.share.highlight'), t('dm.share.highlightBody'))}
      {list?.kind === 'events' && list.items.map(renderEvent)}
      {list?.kind === 'clips' && list.items.map(renderClip)}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  back: { alignSelf: 'flex-start' },
  picture: { width: 56, height: 56, overflow: 'hidden', borderRadius: 12 },
});
