import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { SceneHistoryStat } from '@/domain/profile/content/sceneHistory';
import {
  formatPublicProfileActivityText,
  type ProfileActivityItem,
} from '@/domain/profile/public/profileActivity';

import { PublicProfileSectionCard } from './PublicProfileSectionCard';

interface PublicProfileActivitySectionProps {
  items: readonly ProfileActivityItem[];
  sceneHistory?: readonly SceneHistoryStat[];
}

function SceneHistoryStrip({ tiles }: { tiles: readonly SceneHistoryStat[] }) {
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.strip} testID="public-profile-scene-history">
      {tiles.map(({ id, emoji, value, label }) => (
        <View key={id} accessible accessibilityLabel={`${value} ${label}`} style={styles.tile}>
          <Text aria-hidden variant="body">
            {emoji}
          </Text>
          <Text variant="sectionHeading">{value}</Text>
          <Text variant="metadata" color="v3TextSecondary" style={styles.tileLabel}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  );
}

export function PublicProfileActivitySection({
  items,
  sceneHistory = [],
}: PublicProfileActivitySectionProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  if (items.length + sceneHistory.length === 0) return null;

  return (
    <PublicProfileSectionCard title={t('profile.recentActivity')} testID="public-profile-activity-section">
      {sceneHistory.length > 0 && <SceneHistoryStrip tiles={sceneHistory} />}
      {items.length > 0 && (
        <View style={styles.items}>
          {items.map((item) => (
            <View key={item.id} style={styles.item}>
              <Text aria-hidden variant="supporting" style={styles.emoji}>
                {item.emoji}
              </Text>
              <Text variant="supporting" numberOfLines={2} style={styles.words}>
                {formatPublicProfileActivityText(item, t)}
              </Text>
            </View>
          ))}
        </View>
      )}
    </PublicProfileSectionCard>
  );
}

const sheet = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    padding: 12,
    borderRadius: 14,
    backgroundColor: Colors.v3Control,
  },
  tile: { flexGrow: 1, flexBasis: 76, alignItems: 'center', gap: 2 },
  tileLabel: { textAlign: 'center' },
  items: { gap: 6 },
  item: { flexDirection: 'row', gap: 8 },
  emoji: { width: 22, textAlign: 'center' },
  words: { flex: 1 },
});
