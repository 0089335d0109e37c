import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { tabStopProps } from '@design/choices/choiceKeys';
import { choiceFrameProps } from '@design/choices/Choices';
import { afterLayout } from '@design/layout/afterLayout';
import { Text } from '@design/text/Text';

import { clamp } from '@/core/values/numbers';

export const WHEEL_ROW_HEIGHT = 40;
const VISIBLE_ROWS = 5;
const PADDING = WHEEL_ROW_HEIGHT * Math.floor(VISIBLE_ROWS / 2);
export const WHEEL_HEIGHT = WHEEL_ROW_HEIGHT * VISIBLE_ROWS;
/** In a browser, React Native doesn't report the end of a scroll. So a pause of this length counts as the end. */
const REST_MS = 140;
const FADES = [1, 0.55, 0.28];

interface SnapColumnProps {
  label: string;
  rows: readonly string[];
  selectedIndex: number;
  onIndexChange: (index: number) => void;
}

export function SnapColumn({ label, rows, selectedIndex, onIndexChange }: SnapColumnProps) {
  const list = useRef<ScrollView>(null);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    afterLayout(() => list.current?.scrollTo({ y: selectedIndex * WHEEL_ROW_HEIGHT, animated: false }));
  }, [selectedIndex, rows.length]);
  useEffect(() => () => clearTimeout(rest.current), []);

  function settle(offset: number) {
    const index = clamp(Math.round(offset / WHEEL_ROW_HEIGHT), 0, rows.length - 1);
    if (index === selectedIndex) list.current?.scrollTo({ y: index * WHEEL_ROW_HEIGHT, animated: true });
    else onIndexChange(index);
  }

  return (
    <ScrollView
      ref={list}
      {...choiceFrameProps('radio', label)}
      nestedScrollEnabled
      showsVerticalScrollIndicator={false}
      snapToInterval={WHEEL_ROW_HEIGHT}
      decelerationRate="fast"
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => {
        const { y } = nativeEvent.contentOffset;
        clearTimeout(rest.current);
        // A browser reports a last scroll to 0 after the wheel has been removed.
        const isRemoved = nativeEvent.layoutMeasurement.height === 0;
        if (!isRemoved && y !== selectedIndex * WHEEL_ROW_HEIGHT)
          rest.current = setTimeout(() => settle(y), REST_MS);
      }}
      style={styles.column}
      contentContainerStyle={styles.rows}
    >
      {rows.map((row, index) => (
        <Touchable
          key={row}
          role="radio"
          accessibilityLabel={row}
          selected={index === selectedIndex}
          // Focusing another row would scroll the wheel, and so change the time.
          {...tabStopProps('radio', index === selectedIndex)}
          onPress={() => onIndexChange(index)}
          style={[styles.row, { opacity: FADES[Math.abs(index - selectedIndex)] ?? 0.14 }]}
        >
          <Text variant={index === selectedIndex ? 'sectionHeading' : 'body'}>{row}</Text>
        </Touchable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, height: WHEEL_HEIGHT },
  rows: { paddingVertical: PADDING },
  row: { alignItems: 'center', justifyContent: 'center', height: WHEEL_ROW_HEIGHT },
});
