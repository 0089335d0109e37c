/*
 * Checks how `Text` enlarges for the system font scale: each row is rendered, the scale is changed
 * while the text is mounted, and the flattened style and `allowFontScaling` are read back.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Dimensions, StyleSheet } from 'react-native';

import { Text, type TextProps } from './Text';

// At scale 1.5, size 20 grows by 1 + 0.5 × 14 / 20 = 1.35 to 27, and line height 26 becomes 35.1,
// rounded up to 36.
it.each<[number, TextProps, object, boolean | undefined]>([
  [1.5, { style: { fontSize: 14 } }, { fontSize: 14 }, undefined],
  [1.5, { style: { fontSize: 20, lineHeight: 26 } }, { fontSize: 27, lineHeight: 36 }, false],
  [2, { variant: 'screenTitle' }, { fontSize: 42, lineHeight: 53 }, false],
  [2, { variant: 'cardTitle', maxFontSizeMultiplier: 1.3 }, { fontSize: 21 }, false],
  [2, { variant: 'cardTitle', maxFontSizeMultiplier: 0.5 }, { fontSize: 30 }, false],
  [2, { variant: 'cardTitle', allowFontScaling: false }, { fontSize: 16 }, false],
  [0.85, { variant: 'cardTitle' }, { fontSize: 16 }, undefined],
])('a font scale of %d gives a text with %j the style %j', (fontScale, props, style, allowFontScaling) => {
  render(<Text {...props}>Tonight</Text>);
  act(() => Dimensions.set({ window: { ...Dimensions.get('window'), fontScale } }));

  const drawn = screen.getByText('Tonight').props;
  expect(StyleSheet.flatten(drawn.style)).toMatchObject(style);
  expect(drawn.allowFontScaling).toBe(allowFontScaling);
});
