/*
 * Draws one line of a feature list: an icon in a tinted square, with a title and an optional
 * smaller body text beside it.
 */
import { StyleSheet, View } from 'react-native';

import { Icon, type IconName } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';
import { withAlpha } from '@design/tokens/colorValue';

/**
 * An empty body counts as no body, so no blank second line is drawn under the title.
 */
export function FeatureRow({ icon, title, body }: { icon: IconName; title: string; body?: string }) {
  return (
    <View style={styles.row}>
      <View style={styles.orb}>
        <Icon name={icon} color="v3Accent" />
      </View>
      <View style={styles.texts}>
        <Text variant="cardTitle">{title}</Text>
        {body ? (
          <Text variant="supporting" color="v3TextSecondary">
            {body}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

/**
 * The texts take the width that the 44-wide orb leaves, so a long title wraps inside the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  orb: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 44,
    borderRadius: 14,
    backgroundColor: withAlpha(AuthOnboardingColors.brandPrimary, 0.12),
  },
  texts: { flex: 1, gap: 1 },
});
