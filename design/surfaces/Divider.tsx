import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';

export function Divider({ style }: { style?: StyleProp<ViewStyle> }) {
  return <View style={[useEditionStyles(sheet).rule, style]} />;
}

const sheet = StyleSheet.create({
  rule: { alignSelf: 'stretch', height: StyleSheet.hairlineWidth, backgroundColor: Colors.divider },
});
