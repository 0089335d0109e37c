import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { Text } from './Text';

const TONE_COLORS = {
  accent: 'v3Accent',
  create: 'v3Create',
  secondary: 'v3TextSecondary',
  photo: 'v3PhotoAccent',
} as const;

interface OvEyebrowProps {
  children: string;
  tone?: keyof typeof TONE_COLORS;
  style?: StyleProp<TextStyle>;
  testID?: string;
}

export function OvEyebrow({ children, tone = 'accent', style, testID }: OvEyebrowProps) {
  return (
    <Text variant="eyebrow" color={TONE_COLORS[tone]} style={style} testID={testID}>
      {children.toLocaleUpperCase()}
    </Text>
  );
}

/** Unlike `OvEyebrow`, this isn't in capitals. */
export function V6Eyebrow({ children, testID }: Pick<OvEyebrowProps, 'children' | 'testID'>) {
  return (
    <Text variant="eyebrow" color="v3Accent" numberOfLines={1} style={styles.fine} testID={testID}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({ fine: { fontSize: 10 } });
