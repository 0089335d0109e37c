import { View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionColors } from '@design/theme/theme';
import type { ThemeColors } from '@design/tokens/colors';

import { pillStyles } from './cardStyles';

export interface CardPillProps {
  label: string;
  ink?: keyof ThemeColors;
  fill?: keyof ThemeColors;
  testID?: string;
}

export function CardPill({ label, ink = 'v3TextSecondary', fill, testID }: CardPillProps) {
  const colors = useEditionColors();
  const surface = fill
    ? { backgroundColor: colors[fill] }
    : [pillStyles.outline, { borderColor: colors.ovBorder }];
  return (
    <View style={[pillStyles.pill, surface]} testID={testID}>
      <Text color={ink} numberOfLines={2} style={pillStyles.label}>
        {label}
      </Text>
    </View>
  );
}
