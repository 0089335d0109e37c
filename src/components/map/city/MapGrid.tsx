/*
 * Draws a faint grid of hairlines over the whole of its parent, as a backdrop that ignores touches
 * and is hidden from screen readers.
 */
import { StyleSheet, View } from 'react-native';

import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

const LINES = Array.from({ length: 8 }, (_, index) => index);

export function MapGrid() {
  const styles = useEditionStyles(sheet);
  // Two layers lie on top of each other. The column layout stacks 8 horizontal lines and the row
  // layout sets 8 vertical ones side by side.
  return [styles.rows, styles.columns].map((direction, index) => (
    <View key={index} aria-hidden style={[StyleSheet.absoluteFill, styles.grid, direction]}>
      {LINES.map((line) => (
        <View key={line} style={styles.line} />
      ))}
    </View>
  ));
}

/**
 * The line's thickness is a flexBasis, which works along the main axis. So one style serves as
 * height in one layer and as width in the other, and stretching gives the length.
 */
const sheet = StyleSheet.create({
  grid: { justifyContent: 'space-evenly', opacity: 0.5, pointerEvents: 'none' },
  rows: { flexDirection: 'column' },
  columns: { flexDirection: 'row' },
  line: { flexBasis: StyleSheet.hairlineWidth, backgroundColor: Colors.divider },
});
