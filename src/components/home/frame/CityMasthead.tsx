import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { SvgXml } from 'react-native-svg';

import { useTheme } from '@design/theme/theme';

import { miamiMastheadSvg } from './miamiMastheadSvg';

export const CityMasthead = memo(function CityMasthead() {
  const { edition, scheme } = useTheme();
  if (edition !== 'miami') return null;

  return (
    <View aria-hidden style={styles.backdrop} testID="city-masthead">
      <SvgXml xml={miamiMastheadSvg(scheme)} width="100%" height="100%" />
    </View>
  );
});

const styles = StyleSheet.create({ backdrop: { position: 'absolute', inset: 0, pointerEvents: 'none' } });
