import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { OvEyebrow } from '../text/Eyebrow';
import { Text } from '../text/Text';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';

interface OvHeroProps {
  eyebrow: string;
  title: string;
  body?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function OvHero({ eyebrow, title, body, style, testID }: OvHeroProps) {
  const styles = useEditionStyles(sheet);
  return (
    <View style={[styles.hero, style]} testID={testID}>
      <OvEyebrow>{eyebrow}</OvEyebrow>
      <Text variant="screenTitle">{title}</Text>
      {body ? (
        <Text variant="supporting" color="v3TextSecondary" style={styles.body}>
          {body}
        </Text>
      ) : null}
    </View>
  );
}

const sheet = StyleSheet.create({
  hero: { gap: 8, padding: 18, borderRadius: 17, backgroundColor: Colors.v3Hero },
  body: { fontSize: 15, lineHeight: 21 },
});
