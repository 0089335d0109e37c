import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { LiveRegion } from '@design/states/LiveRegion';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { EventsFeedResult } from '@/hooks/discovery/useEvents';
import { useTonightSurprise } from '@/hooks/home/feed/useTonightSurprise';

import { FeedEventCard } from './FeedEventCard';

interface TonightSurpriseProps {
  feed: EventsFeedResult;
  events: readonly DiscoveryEvent[];
}

export function TonightSurprise({ feed, events }: TonightSurpriseProps) {
  const { t } = useAppTranslation();
  const { isOffered, isForTrip, pick, outsideInterests, isExhausted, draw } = useTonightSurprise(
    events,
    feed,
  );
  if (!isOffered) return null;

  return (
    <View style={styles.block} testID="home-surprise">
      <Card style={styles.prompt}>
        <View style={styles.texts}>
          <Text role="heading" variant="cardTitle">
            {t('home.surprise.title')}
          </Text>
          <Text variant="supporting" color="v3TextSecondary">
            {t(isForTrip ? 'home.surprise.trip' : 'home.surprise.tonight')}
          </Text>
        </View>
        <OvActionButton
          label={t(pick ? 'home.surprise.again' : 'home.surprise.draw')}
          icon="shuffle"
          onPress={draw}
          style={styles.button}
          testID="home-surprise-draw"
        />
      </Card>
      <LiveRegion
        says={[pick?.title, isExhausted && t('home.surprise.exhausted')]}
        style={pick || isExhausted ? styles.outcome : null}
      >
        {pick && <FeedEventCard event={pick} variant="compact" />}
        {pick && outsideInterests && (
          <Text variant="metadata" color="v3Accent">
            {t('home.surprise.outsideInterests')}
          </Text>
        )}
        {isExhausted && (
          <Text variant="supporting" color="v3TextSecondary">
            {t('home.surprise.exhausted')}
          </Text>
        )}
      </LiveRegion>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { paddingHorizontal: Spacing.screenPadding },
  prompt: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  texts: { flexGrow: 100, flexBasis: 140, gap: 2 },
  button: { flexGrow: 1, minHeight: 44, paddingHorizontal: 14, borderRadius: 22 },
  outcome: { gap: 8, marginTop: 12 },
});
