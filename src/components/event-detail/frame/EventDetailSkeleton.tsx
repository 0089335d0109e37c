import { StyleSheet, View } from 'react-native';

import { PhotoScreen } from '@design/layout/PhotoScreen';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCoverMedia } from '@/components/events/EventCoverMedia';
import { isSafeExternalHttpUrl } from '@/domain/events/tickets/externalUrl';

import { HERO_HEIGHT } from './EventHero';

const HERO = { height: HERO_HEIGHT, borderRadius: 0 };

export function EventDetailSkeleton({ heroImageUrl, onBack }: { heroImageUrl?: string; onBack: () => void }) {
  const { t } = useAppTranslation();
  return (
    <PhotoScreen onBack={onBack} testID="event-detail-loading">
      <View role="progressbar" aria-label={t('common.loading')}>
        {isSafeExternalHttpUrl(heroImageUrl) ? (
          <EventCoverMedia imageSource={{ uri: heroImageUrl }} style={HERO} />
        ) : (
          <SkeletonBlock {...HERO} />
        )}
        <View style={styles.column}>
          <SkeletonBlock height={50} />
          <SkeletonBlock height={50} />
          <SkeletonBlock height={240} borderRadius={20} />
        </View>
      </View>
    </PhotoScreen>
  );
}

const styles = StyleSheet.create({ column: { gap: 14, paddingTop: 22, paddingHorizontal: 16 } });
