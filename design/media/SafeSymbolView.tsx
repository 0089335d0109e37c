import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { isKeyOf } from '@/core/values/read';

import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { PlatformSymbol } from './PlatformSymbol';
import { type SymbolName, SYMBOLS } from './symbolNames';

interface SafeSymbolViewProps {
  name: SymbolName | (string & {});
  size?: number;
  tintColor?: string;
  /** The text to draw if `SYMBOLS` has no symbol with this name. */
  fallback?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function SafeSymbolView({
  name,
  size = 16,
  tintColor = Colors.textPrimary,
  fallback = '•',
  style,
  testID,
}: SafeSymbolViewProps) {
  const color = useTheme().recolor(tintColor);
  return (
    <View aria-hidden style={[styles.box, style]} testID={testID}>
      {isKeyOf(SYMBOLS, name) ? (
        <PlatformSymbol name={name} size={size} tintColor={color} />
      ) : (
        <Text allowFontScaling={false} style={[styles.fallbackGlyph, { fontSize: size, color }]}>
          {fallback}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  fallbackGlyph: { fontWeight: '700', textAlign: 'center' },
});
