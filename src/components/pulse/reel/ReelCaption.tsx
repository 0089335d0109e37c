import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RelativeTime } from '@/components/lists/RelativeTime';
import type { YoutubeVideoSignal } from '@/domain/pulse/video/videoSignal';

const MIN_HEIGHT = 112;

export function ReelCaption({ video }: { video: YoutubeVideoSignal }) {
  const { t } = useAppTranslation();
  const insets = useSafeAreaInsets();

  return (
    <View style={[styles.caption, { paddingBottom: insets.bottom + 16 }]}>
      <View style={styles.row}>
        {video.badgeLabel !== '' && (
          <Badge label={translateKnownCopy(video.badgeLabel, t)} tone="photo" style={styles.badge} />
        )}
        {video.publishedAt && <RelativeTime since={video.publishedAt} color="v3TextSecondary" />}
      </View>
      <Text variant="cardTitle" color="v3PhotoText" numberOfLines={2}>
        {translateKnownCopy(video.title, t)}
      </Text>
      {video.channelTitle !== video.badgeLabel && (
        <Text variant="supporting" color="v3TextSecondary" numberOfLines={1}>
          {translateKnownCopy(video.channelTitle, t)}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  caption: { minHeight: MIN_HEIGHT, gap: 6, paddingTop: 14, paddingHorizontal: Spacing.screenPadding },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  badge: { backgroundColor: '#0A68D6' },
});
