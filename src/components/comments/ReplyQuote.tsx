import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import type { ReplyPreview } from '@/domain/comments/replyPreview';

export function ReplyQuote({
  authorLabel,
  bodyPreview,
  style,
}: ReplyPreview & { style?: StyleProp<ViewStyle> }) {
  const styles = useEditionStyles(sheet);
  return (
    <View style={[styles.quote, style]}>
      <Text variant="metadata" color="v3Accent" numberOfLines={1}>
        {authorLabel}
      </Text>
      <Text variant="supporting" color="v3TextMuted" numberOfLines={2}>
        {bodyPreview}
      </Text>
    </View>
  );
}

const sheet = StyleSheet.create({
  quote: { paddingLeft: 10, borderLeftWidth: 2, borderLeftColor: Colors.v3Accent },
});
