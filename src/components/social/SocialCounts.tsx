import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getNumberFormat } from '@/core/time/formatters';
import { useProfileStore } from '@/stores/profile/useProfileStore';

function CountCard({ directory }: { directory: 'followers' | 'following' }) {
  const { t, language } = useAppTranslation();
  const count = useProfileStore(({ profile }) => profile?.[`${directory}Count`]);
  const figure = count === undefined ? '–' : getNumberFormat(language).format(count);
  const label = t(`following.v6Directory.${directory}`);

  return (
    <Card
      accessibilityLabel={`${label} ${figure}`}
      onPress={() => router.navigate(`/${directory}`)}
      style={styles.card}
      testID={`profile-${directory}`}
    >
      <Text variant="sectionHeading">{figure}</Text>
      <Text variant="supporting" color="v3TextSecondary">
        {label}
      </Text>
    </Card>
  );
}

/** The signed-in member's two counts, each leading to its list. */
export function SocialCounts() {
  return (
    <View style={styles.row}>
      <CountCard directory="followers" />
      <CountCard directory="following" />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  card: { flex: 1, alignItems: 'center', gap: 0, paddingVertical: 12 },
});
