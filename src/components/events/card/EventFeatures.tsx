import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  canShowEventDetailCta,
  isStrictVerifiedVenue,
  resolveCardProofLabel,
  resolveCardSourceCredit,
} from '@/domain/events/card/cardCredits';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { formatEventLocationLine } from '@/domain/events/labels/venueNames';
import { isAllDayEvent } from '@/domain/events/time/allDayEvent';
import { resolveDiscoveryEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { isDisplayableEventTrustBadge } from '@/domain/events/trust/trustBadge';
import { resolveTrustedDisplayCounts } from '@/domain/events/trust/trustedCounts';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

import { CardPill } from './CardPill';
import { pillStyles, useTextShadow } from './cardStyles';
import { CrowdIndicator } from './CrowdIndicator';
import { EventTrustBadge, VerifiedBadge } from './trustMarks';

interface EventFeaturesProps {
  event: DiscoveryEvent;
  showLocation?: boolean;
  showTime?: boolean;
  showCrowd?: boolean;
  showTrustBadge?: boolean;
  showVerification?: boolean;
  showCTA?: boolean;
  /** Draws the call to action without its own press handler, because the whole card is a button. */
  ctaDecorative?: boolean;
  /** Lets members open built-in sample events, and shows the events' counts as if they were real. */
  allowMockNavigation?: boolean;
  compact?: boolean;
  onCTAPress?: () => void;
}

export function EventFeatures({
  event,
  showLocation = true,
  showTime = true,
  showCrowd = true,
  showTrustBadge = true,
  showVerification = false,
  showCTA = false,
  ctaDecorative = false,
  allowMockNavigation = false,
  compact = false,
  onCTAPress,
}: EventFeaturesProps) {
  const { t } = useAppTranslation();
  const { formatEventTimeParts } = useClockTexts();
  const { rw } = useResponsive();
  const fontSize = compact ? rw(2.8, 10, 11) : rw(3, 11, 12);
  const line = [useTextShadow(), styles.line, { fontSize }];

  const location = formatEventLocationLine({
    venueName: event.venue.name,
    city: event.venue.location.city,
    cityKey: event.cityKey,
  }).trim();
  const { dayLabel, time } = formatEventTimeParts(event.startTime, {
    allDay: isAllDayEvent(event),
    timeZone: resolveDiscoveryEventTimeZone(event),
  });
  const furtherTimes = (event.recurringSlotCount ?? 1) - 1;
  const counts = resolveTrustedDisplayCounts(event, { allowUntrustedCounts: allowMockNavigation });
  const proof = resolveCardProofLabel(event, counts.hereNow);
  const credit = resolveCardSourceCredit(event);
  const badge =
    showTrustBadge && isDisplayableEventTrustBadge(event.trustBadge) ? event.trustBadge : undefined;
  const isVerified = !badge && showVerification && isStrictVerifiedVenue(event);

  return (
    <View style={styles.facts}>
      {showLocation && location !== '' && (
        <View style={styles.iconLine}>
          <View testID="event-features-location-icon">
            <Icon name="location-outline" size={fontSize + 2} color="v3TextSecondary" />
          </View>
          <Text variant="metadata" numberOfLines={2} style={line}>
            {location}
          </Text>
        </View>
      )}
      {showTime && dayLabel !== '' && (
        <View style={styles.iconLine}>
          <Icon name="time-outline" size={fontSize + 2} color="v3TextSecondary" />
          <Text variant="metadata" style={line}>
            <Text color="neonLime" style={styles.day}>
              {dayLabel}
            </Text>
            {` • ${time}`}
            {furtherTimes > 0 && (
              <Text color="v3TextSecondary">{` • ${t('eventCard.moreTimes', { count: furtherTimes })}`}</Text>
            )}
          </Text>
        </View>
      )}
      {showCrowd && <CrowdIndicator {...counts} compact={compact} />}
      {(proof || credit || badge || isVerified) && (
        <View style={[pillStyles.row, styles.marks]}>
          {proof && proof !== credit && <CardPill label={proof} fill="primaryAccentTint08" />}
          {badge && <EventTrustBadge badge={badge} />}
          {isVerified && (
            <VerifiedBadge label={t('eventFeatures.verifiedVenue')} testID="event-features-verified-venue" />
          )}
          {credit && (
            <Text
              variant="metadata"
              color="v3TextMuted"
              numberOfLines={1}
              style={line}
              testID="event-source-attribution"
            >
              {credit}
            </Text>
          )}
        </View>
      )}
      {showCTA && canShowEventDetailCta(event, allowMockNavigation) && (
        <CallToAction isDecorative={ctaDecorative} onPress={onCTAPress} />
      )}
    </View>
  );
}

function CallToAction({ isDecorative, onPress }: { isDecorative: boolean; onPress?: () => void }) {
  const { t } = useAppTranslation();
  const pill = <CardPill label={`${t('common.viewEvent')} >`} ink="v3OnAccent" fill="v3Accent" />;
  return isDecorative ? (
    <View aria-hidden style={styles.marks}>
      {pill}
    </View>
  ) : (
    <Touchable
      accessibilityLabel={t('a11y.viewEventDetails')}
      hitSlop={12}
      onPress={onPress}
      style={styles.action}
    >
      {pill}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  facts: { gap: 5 },
  iconLine: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  line: { flexShrink: 1 },
  day: { fontWeight: '700' },
  marks: { marginTop: 3 },
  action: { alignSelf: 'flex-start', marginTop: 3 },
});
