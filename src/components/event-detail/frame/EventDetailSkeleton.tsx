import { StyleSheet, View } from 'react-native';

import { BackButton } from '@design/buttons/BackButton';
import { Screen } from '@design/layout/Screen';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCoverMedia } from '@/components/events/EventCoverMedia';
import { isSafeExternalHttpUrl } from '@/domain/events/tickets/externalUrl';

const HERO = { height: 320, borderRadius: 20 };

export function EventDetailSkeleton({ heroImageUrl, onBack }: { heroImageUrl?: string; onBack: () => void }) {
  const { t } = useAppTranslation();
  return (
    <Screen testID="event-detail-loading">
      <BackButton onPress={onBack} />
      <View role="progressbar" aria-label={t('common.loading')} style={styles.column}>
        {isSafeExternalHttpUrl(heroImageUrl) ? (
          <EventCoverMedia imageSource={{ uri: heroImageUrl }} style={HERO} />
        ) : (
          <SkeletonBlock {...HERO} />
        )}
        <SkeletonBlock height={28} width="70%" />
        <SkeletonBlock height={18} width="45%" />
        <View style={styles.pair}>
          <SkeletonBlock height={48} width="48%" />
          <SkeletonBlock height={48} width="48%" />
        </View>
        <SkeletonBlock height={80} />
        <SkeletonBlock height={60} />
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  column: { gap: 12 },
  pair: { flexDirection: 'row', justifyContent: 'space-between' },
});
