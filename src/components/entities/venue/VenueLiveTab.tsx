import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import { FactLine } from '@/components/event-room/FactLine';
import { LiveNowLink } from '@/components/live/LiveNowLink';
import { currentDate } from '@/core/time/clock';
import type { EntityEventPreview } from '@/domain/entities/entityEventPreview';
import { findNextEvent, listEventsOnNow } from '@/domain/entities/venuePulse';
import { isTonight } from '@/domain/events/time/tonight';
import { localizeAddress } from '@/domain/geography/localizedCityNames';
import { formatVenueTypeLabel } from '@/domain/places/text/placeCategoryLabel';
import type { VenuePulse } from '@/hooks/entities/useVenuePulse';
import { useHasSettled } from '@/hooks/reads/useHasSettled';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import type { VenueLocationDetails } from '@/services/entities/entityDetails';
import { openExternalMapDirections } from '@/services/map/externalDirections';

import { EntityEventList } from '../profile/EntityEventList';

interface VenueLiveTabProps {
  pulse: VenuePulse;
  location: VenueLocationDetails | null;
  upcomingEvents: readonly EntityEventPreview[];
  venueName: string;
  isLoading: boolean;
  hasFailed: boolean;
  onSeeUpcoming: () => void;
}

export function VenueLiveTab({
  pulse,
  location,
  upcomingEvents,
  venueName,
  isLoading,
  hasFailed,
  onSeeUpcoming,
}: VenueLiveTabProps) {
  const { t } = useAppTranslation();
  const { byClock, formatEventTimeParts } = useClockTexts();
  const { state, social } = pulse;
  const { session, isLiveNow } = pulse.live;
  const eventsOnNow = byClock(() => listEventsOnNow(upcomingEvents));
  const nextEvent = byClock(() => findNextEvent(upcomingEvents)?.event);
  const [first, ...others] = social.friendsHereNow.map(
    ({ displayName }) => displayName ?? t('venueProfile.unnamedMember'),
  );
  const howMany = (['one', 'two'] as const)[others.length] ?? 'more';
  const describeStart = (soon: 'starting_soon' | 'active_tonight', event: EntityEventPreview) => {
    if (soon === 'starting_soon') return t('venueProfile.live.startingSoon');
    return byClock(() => isTonight(event, currentDate(), event.timeZone))
      ? t('venueProfile.live.tonight')
      : formatEventTimeParts(event.startTime, event).dayLabel;
  };
  const isQuiet = state === 'quiet' && eventsOnNow.length === 0 && !isLoading && !social.isLoading;
  // Friends at the venue are listed above the events. Wait for both, so that the events don't move down.
  const hasSettled = useHasSettled(isLoading, social.isLoading);
  if (!hasSettled) return <SkeletonBlock style={styles.waiting} />;

  return (
    <View style={styles.tab} testID="venue-tab-live">
      {location && <VenueLocation location={location} />}
      {session && <LiveNowLink session={session} testID="venue-live-now-badge" />}
      {!isLiveNow && social.activityBucket !== 'none' && (
        <Text variant="cardTitle" color="v3Accent" testID="venue-live-activity">
          {t(`venueProfile.activity.${social.activityBucket}`)}
        </Text>
      )}
      {first ? (
        <Text variant="body" testID="venue-live-friends-here">
          {t(`venueProfile.friendsHere.${howMany}`, { first, second: others[0] ?? '', count: others.length })}
        </Text>
      ) : null}
      {social.hasFailed && (
        <InlineError message={t('venueProfile.activityFailed')} onRetry={social.refresh} />
      )}
      {eventsOnNow.length > 0 && (
        <PageSection title={t('home.happeningNow')} testID="venue-live-happening-now">
          <EntityEventList events={eventsOnNow} entityName={venueName} testID="venue-live-events-now" />
        </PageSection>
      )}
      {(state === 'starting_soon' || state === 'active_tonight') && nextEvent && (
        <PageSection title={describeStart(state, nextEvent)} testID={`venue-live-${state}`}>
          <EntityEventList events={[nextEvent]} entityName={venueName} testID="venue-live-next-event" />
        </PageSection>
      )}
      {isQuiet && !social.hasFailed && !hasFailed && (
        <EmptyState
          variant="card"
          icon="moon-outline"
          title={t('venueProfile.live.nothingNow')}
          secondaryActionLabel={upcomingEvents.length > 0 ? t('venueProfile.live.seeUpcoming') : undefined}
          onSecondaryAction={onSeeUpcoming}
        />
      )}
    </View>
  );
}

function VenueLocation({ location }: { location: VenueLocationDetails }) {
  const { t } = useAppTranslation();
  const { venueType, placeCategory, addressDisplay, lat, lng } = location;
  const hasPosition = lat !== null && lng !== null;
  const kind = formatVenueTypeLabel(venueType) ?? formatVenueTypeLabel(placeCategory);
  if (!kind && !addressDisplay && !hasPosition) return null;
  return (
    <View style={styles.location} testID="venue-live-location">
      <FactLine icon="pricetag-outline" text={kind} />
      <FactLine icon="location-outline" text={addressDisplay && localizeAddress(addressDisplay, null, t)} />
      {hasPosition && (
        <OvActionButton
          label={t('placeDetail.directions')}
          tone="secondary"
          icon="navigate-outline"
          onPress={() => void openExternalMapDirections({ lat, lng })}
          testID="venue-live-directions"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { gap: 16 },
  location: { gap: 10 },
  waiting: { height: 96, borderRadius: 16 },
});
