import { StyleSheet, View } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PendingSceneMedia } from '@/components/media/PendingSceneMedia';
import { filterEventRoomMediaForViewer } from '@/domain/event-room/viewerFilters';
import { useEventRoomMedia } from '@/hooks/event-room/useEventRoomMedia';
import { useOpenGalleryClip } from '@/hooks/pulse/screen/useOpenGalleryClip';

import { EventRoomV41StateCard } from '../EventRoomV41StateCard';
import { PaneScroll } from '../PaneScroll';
import { CreateActionChips } from './CreateActionChips';
import { MediaTile } from './MediaTile';

export function EventRoomMediaPanel({
  eventId,
  cityKey,
  blockedUserIds,
  isVisible,
}: {
  eventId: string;
  cityKey?: string;
  blockedUserIds: ReadonlySet<string>;
  isVisible: boolean;
}) {
  const { t } = useAppTranslation();
  const { isLoading, isRefreshing, hasError, refresh, ...media } = useEventRoomMedia(eventId, isVisible);
  const items = filterEventRoomMediaForViewer(media.items, blockedUserIds);
  const openClip = useOpenGalleryClip(items.flatMap(({ clip }) => clip ?? []));
  const retry = () => void refresh();
  const ownUploads = (
    <PendingSceneMedia
      surface="event_room"
      eventId={eventId}
      title={t('events.eventRoomMediaYourDelivery')}
      testID="event-room-media-delivery"
    />
  );

  if (isLoading)
    return <LoadingState variant="spinner" label={t('common.loading')} testID="event-room-media-skeleton" />;

  if (items.length === 0 && hasError) {
    return (
      <PaneScroll testID="event-room-media-error">
        {ownUploads}
        <EmptyState
          variant="card"
          eyebrow={t('events.eventRoomMediaErrorKicker')}
          title={t('events.eventRoomMediaErrorTitle')}
          body={t('events.eventRoomMediaErrorBody')}
          actionLabel={t('common.tryAgain')}
          onAction={retry}
          testID="event-room-media-error-state"
          actionTestID="event-room-media-retry"
        />
      </PaneScroll>
    );
  }

  if (items.length === 0) {
    return (
      <PaneScroll>
        {ownUploads}
        <EventRoomV41StateCard
          eyebrow={t('events.eventRoomV41MediaKicker')}
          title={t('events.eventRoomV41MediaTitle')}
          body={t('events.eventRoomV41MediaBody')}
          testID="event-room-v41-media-intro"
        />
        {isRefreshing ? (
          <LoadingState variant="spinner" />
        ) : (
          <EmptyState
            title={t('events.eventRoomMediaEmptyTitle')}
            body={t('events.eventRoomMediaEmptyBody')}
          />
        )}
        <CreateActionChips eventId={eventId} cityKey={cityKey} />
      </PaneScroll>
    );
  }

  return (
    <PaneScroll>
      {ownUploads}
      {hasError && (
        <InlineError
          message={t('events.eventRoomMediaErrorBody')}
          onRetry={retry}
          testID="event-room-media-partial-error"
        />
      )}
      <SectionHeader title={t('events.eventRoomMediaAddMore')} />
      <CreateActionChips eventId={eventId} cityKey={cityKey} />
      <View style={styles.grid}>
        {items.map((item) => (
          <MediaTile key={`${item.kind}:${item.id}`} item={item} onPressClip={openClip} />
        ))}
      </View>
    </PaneScroll>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 16 },
});
