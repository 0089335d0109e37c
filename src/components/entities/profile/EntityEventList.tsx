import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventPreviewCard } from '@/components/events/EventPreviewCard';
import type { ListPaging } from '@/components/lists/NextPage';
import type { EntityEventPreview } from '@/domain/entities/entityEventPreview';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

interface EntityEventListProps {
  events: readonly EntityEventPreview[];
  /** The cards don't repeat this name as their venue or artist. */
  entityName?: string;
  organizerName?: string;
  testID: string;
}

export function EntityEventList({ events, entityName, organizerName, testID }: EntityEventListProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  return (
    <View style={styles.list} testID={testID}>
      {events.map(({ id, title, startTime, timeZone, isAllDay, imageUrl, ...event }) => (
        <EventPreviewCard
          key={id}
          eventId={id}
          title={title}
          startTime={startTime}
          timeZone={timeZone}
          allDay={isAllDay}
          imageUrl={imageUrl}
          subtitle={joinLine(
            ...(event.venueName === entityName
              ? []
              : [event.venueName?.trim(), localizeStoredCityName(event.cityName ?? '', null, t)]),
            event.artistNames
              .filter((name) => name !== entityName)
              .slice(0, 3)
              .join(', '),
          )}
          organizerName={organizerName}
          onPress={() => pushEventDetailOnce(router, { id })}
        />
      ))}
    </View>
  );
}

export function MoreEvents({ hasMore, isLoadingMore, hasFailed, loadMore }: ListPaging) {
  const { t } = useAppTranslation();
  if (!hasMore) return null;
  return (
    <GhostButton
      label={t(hasFailed ? 'common.tryAgain' : 'entityProfile.showMore')}
      disabled={isLoadingMore}
      onPress={loadMore}
      testID="entity-more-events"
    />
  );
}

const styles = StyleSheet.create({ list: { gap: 10 } });
