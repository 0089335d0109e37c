import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { describeProfileBadge, type MeaningfulProfileBadge } from '@/domain/profile/badges';

export function ProfileBadgeTiles({ badges }: { badges: readonly MeaningfulProfileBadge[] }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.grid}>
      {badges.map((badge) => {
        const { title, note } = describeProfileBadge(badge, t);
        return (
          <View key={badge.id} style={styles.tile}>
            <Text aria-hidden variant="photoTitle">
              {badge.emoji}
            </Text>
            <Text variant="label" numberOfLines={2} style={styles.centred}>
              {title}
            </Text>
            {note && (
              <Text variant="metadata" color="v3TextSecondary" numberOfLines={2} style={styles.centred}>
                {note}
              </Text>
            )}
          </View>
        );
      })}
    </View>
  );
}

const sheet = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tile: {
    flexGrow: 1,
    flexBasis: '40%',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    minHeight: 96,
    padding: 10,
    borderRadius: 14,
    backgroundColor: Colors.v3Control,
  },
  centred: { textAlign: 'center' },
});
