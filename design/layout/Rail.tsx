import type { Ref } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';

import { Spacing } from '../tokens/spacing';

interface RailProps extends ScrollViewProps {
  gap?: number;
  /**
   * For a rail inside a padded page. Extends the rail into the page's margins, where a cut-off item shows that the rail
   * scrolls.
   */
  bleeds?: boolean;
  ref?: Ref<ScrollView>;
}

export function Rail({ gap = Spacing.pillGap, bleeds, style, contentContainerStyle, ...props }: RailProps) {
  return (
    <ScrollView
      horizontal
      // In Firefox, each scrolling area would be a stop of the Tab key. The items are stops already.
      tabIndex={-1}
      nestedScrollEnabled
      // Without this, the first tap on a chip would only close an open keyboard.
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      {...props}
      style={[styles.rail, bleeds && styles.bleeding, style]}
      contentContainerStyle={[styles.content, { gap }, contentContainerStyle]}
    />
  );
}

const styles = StyleSheet.create({
  rail: { flexGrow: 0 },
  bleeding: { marginHorizontal: -Spacing.screenPadding },
  content: { paddingHorizontal: Spacing.screenPadding },
});
