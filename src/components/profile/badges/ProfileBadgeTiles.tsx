import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeBadgeName, type MeaningfulProfileBadge } from '@/domain/profile/badges';
import { localizeSceneLabel } from '@/domain/profile/taste/sceneCatalogs';

/** Two to a row. */
export function ProfileBadgeTiles({ badges }: { badges: readonly MeaningfulProfileBadge[] }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.grid}>
      {badges.map(({ id, emoji, value, label }) => (
        <View key={id} style={styles.tile}>
          <Text aria-hidden variant="photoTitle">
            {emoji}
          </Text>
          <Text variant="label" numberOfLines={2} style={styles.centred}>
            {localizeBadgeName(id, value, t)}
          </Text>
          <Text variant="metadata" color="v3TextSecondary" numberOfLines={2} style={styles.centred}>
            {label ? localizeSceneLabel(label, t) : t('profile.badgeCompleted')}
          </Text>
        </View>
      ))}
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
