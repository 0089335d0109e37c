/*
 * Lays out items of any type in rows of two equal cells, with the caller supplying the key and the
 * content of each item.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { chunk } from '@/core/values/lists';

interface OnboardingTwoColumnGridProps<Item> {
  items: readonly Item[];
  keyExtractor: (item: Item) => string;
  renderItem: (item: Item) => ReactNode;
}

export function OnboardingTwoColumnGrid<Item>({
  items,
  keyExtractor,
  renderItem,
}: OnboardingTwoColumnGridProps<Item>) {
  // Five items give rows of 2, 2 and 1. The last row then gets an empty cell, without which the
  // single item would stretch over the full width.
  return (
    <View style={styles.grid}>
      {chunk(items, 2).map((pair, index) => (
        <View key={`row-${index}`} style={styles.row}>
          {pair.map((item) => (
            <View key={keyExtractor(item)} style={styles.cell}>
              {renderItem(item)}
            </View>
          ))}
          {pair.length === 1 && <View style={styles.cell} />}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { gap: 10 },
  row: { flexDirection: 'row', gap: 10 },
  cell: { flex: 1 },
});
