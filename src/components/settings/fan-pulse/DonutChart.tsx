/*
 * Draws a ring with a total in its centre and a segmented bar beneath the number. The ring itself
 * is a plain border, and the proportions appear in the bar alone. The total comes from the caller
 * and is not checked against the segments.
 */
import { StyleSheet, View } from 'react-native';

import { useResponsive } from '@design/layout/useResponsive';
import { Text } from '@design/text/Text';
import { useEditionStyles, useTheme } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { sumBy } from '@/core/values/lists';

export interface DonutSegment {
  /**
   * Also the React key of the bar part, so labels must differ within one chart.
   */
  label: string;
  value: number;
  color: string;
}

/** The smallest share in the bar, so that a part without points stays visible. */
const SMALLEST_SHARE = 0.04;

export function DonutChart({
  total,
  segments,
  centerLabel,
}: {
  total: number;
  segments: readonly DonutSegment[];
  centerLabel: string;
}) {
  const styles = useEditionStyles(sheet);
  const { recolor } = useTheme();
  const { rw } = useResponsive();
  const diameter = rw(50, 180, 230);
  // At least 1, so that segments which are all zero do not divide by zero.
  const sum = Math.max(
    sumBy(segments, ({ value }) => value),
    1,
  );

  // Dividing by the smallest share makes 1 the lowest flex factor. Values 50, 50 and 0 give 12.5,
  // 12.5 and 1. If all are 0, each gets 1 and they fill the bar equally, where bare shares of 0.04
  // could leave most of it empty.
  return (
    <View
      style={[
        styles.ring,
        { width: diameter, height: diameter, borderRadius: diameter / 2, borderWidth: rw(4.5, 14, 18) },
      ]}
    >
      <Text variant="display" style={{ fontSize: rw(8, 28, 36) }}>
        {total}
      </Text>
      <Text variant="metadata" color="v3TextSecondary">
        {centerLabel}
      </Text>
      <View style={styles.bar}>
        {segments.map(({ label, value, color }) => (
          <View
            key={label}
            style={{
              flex: Math.max(value / sum, SMALLEST_SHARE) / SMALLEST_SHARE,
              backgroundColor: recolor(color),
            }}
          />
        ))}
      </View>
    </View>
  );
}

const sheet = StyleSheet.create({
  ring: {
    alignItems: 'center',
    alignSelf: 'center',
    justifyContent: 'center',
    gap: 4,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Canvas,
  },
  bar: { flexDirection: 'row', width: '72%', height: 6, marginTop: 6, borderRadius: 3, overflow: 'hidden' },
});
