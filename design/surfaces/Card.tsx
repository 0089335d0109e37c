import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { Spacing } from '../tokens/spacing';

export interface CardProps {
  children?: ReactNode;
  /** Makes the whole card a button, so the card must not contain other controls. */
  onPress?: () => void;
  /** Called when a press starts. Use it to load the content of the next screen early. */
  onPressIn?: () => void;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function Card({ onPress, onPressIn, style, ...props }: CardProps) {
  const { card } = useEditionStyles(sheet);
  return onPress ? (
    <Touchable {...props} onPress={onPress} onPressIn={onPressIn} style={[card, style]} />
  ) : (
    <View {...props} style={[card, style]} />
  );
}

const sheet = StyleSheet.create({
  card: {
    gap: 9,
    padding: Spacing.cardPadding,
    borderRadius: 17,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
});
