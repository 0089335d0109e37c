import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getNumberFormat } from '@/core/time/formatters';

export interface ProfileStatItem {
  key: string;
  label: string;
  value: number;
  onPress?: () => void;
}

export function ProfileStatsRow({ stats }: { stats: readonly ProfileStatItem[] }) {
  const { language } = useAppTranslation();
  if (stats.length === 0) return null;

  return (
    <View style={styles.row}>
      {stats.map(({ key, label, value, onPress }) => {
        const figure = getNumberFormat(language).format(value);
        const words = (
          <Text variant="supporting" color="v3TextSecondary">
            <Text variant="cardTitle">{figure}</Text> {label}
          </Text>
        );
        return onPress ? (
          <Touchable
            key={key}
            accessibilityLabel={`${label} ${figure}`}
            onPress={onPress}
            style={styles.stat}
            testID={`profile-${key}`}
          >
            {words}
          </Touchable>
        ) : (
          <View key={key} style={styles.stat} testID={`profile-${key}`}>
            {words}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 20 },
  stat: { justifyContent: 'center', minHeight: 44 },
});
