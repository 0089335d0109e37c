import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { PhotoScreen } from '@design/layout/PhotoScreen';
import { Badge } from '@design/surfaces/Badge';
import { ListRow } from '@design/surfaces/ListRow';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FactLine } from '@/components/event-room/FactLine';
import { joinLine } from '@/domain/events/labels/displayText';
import { isSafeExternalHttpUrl } from '@/domain/events/tickets/externalUrl';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { localizeAddress } from '@/domain/geography/localizedCityNames';
import {
  formatListingCity,
  type HospitalityEvent,
  isListingOver,
  resolveListingImageUrl,
} from '@/domain/hospitality/hospitalityEvent';
import { useContentComments } from '@/hooks/comments/useContentComments';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';
import { shareHospitalityEvent } from '@/stores/share/eventShareActions';

import { HospitalityEventDisclaimer } from './HospitalityEventDisclaimer';
import { ListingHero } from './ListingHero';

const BOOKING_LINKS = ['ticketUrl', 'reservationUrl', 'officialSourceUrl'] as const;

export function ListingPage({ listing, onBack }: { listing: HospitalityEvent; onBack: () => void }) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  const { comments } = useContentComments('event', listing.id);

  const { id, title, startsAt, venueName, city, cityKey } = listing;
  const timeZone = resolveDiscoveryCityTimezone(cityKey);
  const isOver = isListingOver(listing);
  const link = BOOKING_LINKS.find(
    (name) => (!isOver || name === 'officialSourceUrl') && isSafeExternalHttpUrl(listing[name]),
  );
  const share = () =>
    void shareHospitalityEvent({
      eventId: id,
      title,
      startTime: startsAt,
      timeZone,
      venueName,
      city,
      imageUrl: resolveListingImageUrl(listing),
    });

  return (
    <PhotoScreen onBack={onBack} testID="hospitality-event">
      <ListingHero listing={listing} />
      <View style={styles.body}>
        <View style={styles.facts}>
          <OvEyebrow>{listing.groupName || t('hospitality.listing')}</OvEyebrow>
          <Text role="heading" variant="screenTitle">
            {title}
          </Text>
          {isOver && <Badge tone="neutral" label={t('hospitality.ended')} />}
          <FactLine icon="time-outline" text={formatEventTime(startsAt, { timeZone, namesZone: true })} />
          <FactLine
            icon="location-outline"
            text={joinLine(venueName, localizeAddress(formatListingCity(listing), null, t))}
          />
          <FactLine icon="map-outline" text={listing.address} />
          <FactLine icon="ticket-outline" text={joinLine(listing.priceText, listing.ageRestriction)} />
        </View>
        {listing.summary ? (
          <Text variant="body" color="v3TextSecondary">
            {listing.summary}
          </Text>
        ) : null}
        <View style={styles.buttons}>
          {link && (
            <OvActionButton
              label={t(`hospitality.open.${link}`)}
              onPress={() => void openExternalUrlOrAlert(listing[link])}
              style={styles.button}
            />
          )}
          <OvActionButton tone="secondary" label={t('common.share')} onPress={share} style={styles.button} />
        </View>
        {link && (
          <Text variant="metadata" color="v3TextMuted" style={styles.hint}>
            {t('hospitality.officialHint')}
          </Text>
        )}
        <ListRow
          icon="chatbubbles-outline"
          title={t('eventRoom.title')}
          subtitle={comments.at(-1)?.body || t('eventRoom.chat.emptyTitle')}
          numberOfLines={1}
          onPress={() => router.push({ pathname: '/hospitality-event/[id]/comments', params: { id, title } })}
        />
        <HospitalityEventDisclaimer
          sourceAttribution={listing.sourceAttribution}
          listingDisclaimer={listing.listingDisclaimer}
        />
      </View>
    </PhotoScreen>
  );
}

const sheet = StyleSheet.create({
  body: {
    gap: 16,
    marginTop: -24,
    paddingTop: 24,
    paddingHorizontal: 16,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: Colors.v3Canvas,
  },
  facts: { gap: 8 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: { flexGrow: 1, maxWidth: '100%' },
  hint: { marginTop: -6, textAlign: 'center' },
});
