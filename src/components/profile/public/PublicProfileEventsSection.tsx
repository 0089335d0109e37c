import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Rail } from '@design/layout/Rail';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCover } from '@/components/create/EventCover';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveTimeZoneOfCityNamed } from '@/domain/geography/cityTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import type { PublicProfileEvent } from '@/domain/profile/content/publicProfileEvents';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

import { PublicProfileSectionCard } from './PublicProfileSectionCard';

interface PublicProfileEventsSectionProps {
  upcomingEvents: readonly PublicProfileEvent[];
  hostedEvents: readonly PublicProfileEvent[];
}

function EventRow({ label, events }: { label: string; events: readonly PublicProfileEvent[] }) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  if (events.length === 0) return null;

  return (
    <View style={styles.row}>
      <Text variant="supporting" color="v3TextSecondary">
        {label}
      </Text>
      <Rail gap={10} style={styles.rail}>
        {events.map(({ eventId, title, startsAt, venue, city, imageUrl }) => (
          <Touchable
            key={eventId}
            onPress={() => pushEventDetailOnce(router, { id: eventId })}
            style={styles.event}
          >
            <EventCover
              eventId={eventId}
              imageUrl={imageUrl}
              title={title}
              displaySize="card"
              style={styles.cover}
            />
            <View style={styles.words}>
              {startsAt ? (
                <Text variant="metadata" color="v3Accent">
                  {formatEventTime(startsAt, { timeZone: resolveTimeZoneOfCityNamed(city) })}
                </Text>
              ) : null}
              <Text variant="label" numberOfLines={2}>
                {title}
              </Text>
              <Text variant="metadata" color="v3TextSecondary" numberOfLines={1}>
                {joinLine(venue, city && localizeStoredCityName(city, null, t)) || t('common.event')}
              </Text>
            </View>
          </Touchable>
        ))}
      </Rail>
    </View>
  );
}

export function PublicProfileEventsSection({
  upcomingEvents,
  hostedEvents,
}: PublicProfileEventsSectionProps) {
  const { t } = useAppTranslation();
  if (upcomingEvents.length + hostedEvents.length === 0) return null;

  return (
    <PublicProfileSectionCard title={t('profile.goingSoon')} testID="public-profile-events-section">
      <EventRow label={t('profile.goingSoonPlans')} events={upcomingEvents} />
      <EventRow label={t('profile.hosting')} events={hostedEvents} />
    </PublicProfileSectionCard>
  );
}

const sheet = StyleSheet.create({
  row: { gap: 8 },
  rail: { marginHorizontal: -16 },
  event: { width: 220, borderRadius: 14, overflow: 'hidden', backgroundColor: Colors.v3Control },
  cover: { width: '100%', height: 96 },
  words: { gap: 2, padding: 12 },
});
