import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { Text } from './Text';

interface SectionHeaderProps {
  title: string;
  subtitle?: string;
  actionLabel?: string;
  onAction?: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function SectionHeader({ title, subtitle, actionLabel, onAction, style, testID }: SectionHeaderProps) {
  return (
    <View style={[styles.row, style]} testID={testID}>
      <View style={styles.titles}>
        <Text role="heading" variant="sectionHeading">
          {title}
        </Text>
        {subtitle ? (
          <Text variant="supporting" color="v3TextSecondary">
            {subtitle}
          </Text>
        ) : null}
      </View>
      {actionLabel && onAction ? (
        <Touchable onPress={onAction} hitSlop={14} testID={testID && `${testID}-action`}>
          <Text variant="navigation" color="v3Accent">
            {actionLabel}
          </Text>
        </Touchable>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  // With large text, the link moves to the next line. Otherwise the title would break within words.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  titles: { flexGrow: 1, flexShrink: 1, flexBasis: 140 },
});
