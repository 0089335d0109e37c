import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { isSceneStatusExpired, type VisibleSceneStatus } from '@/domain/scene-status/sceneStatus';
import { describeVibe } from '@/domain/scene-status/vibes';

export function ProfileSceneStatusBadge({ status }: { status?: VisibleSceneStatus }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  if (!status || isSceneStatusExpired(status.expiresAt)) return null;

  const { intent, cityName, genreTags } = status;
  return (
    <View style={styles.line} testID="profile-scene-status-badge">
      <View style={styles.dot} />
      <Text variant="supporting" style={styles.words}>
        {joinLine(
          t(`sceneStatus.intents.${intent}`),
          localizeStoredCityName(cityName, null, t),
          genreTags.map((tag) => describeVibe(tag, t)).join(', '),
        )}
      </Text>
    </View>
  );
}

const sheet = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Colors.v3Accent },
  words: { flexShrink: 1 },
});
