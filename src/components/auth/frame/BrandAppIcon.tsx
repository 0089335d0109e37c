import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { APP_DISPLAY_NAME } from '@i18n/copy/brand';

import { brandAssets } from '@/domain/imagery/catalog/brandAssets';

/** The corner radius of a home screen icon, as a fraction of the icon's width. */
const ICON_CORNER_RATIO = 0.2237;

interface BrandAppIconProps {
  size: number;
  variant?: 'icon' | 'mark';
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function BrandAppIcon({ size, variant = 'icon', style, testID }: BrandAppIconProps) {
  const borderRadius = variant === 'icon' ? size * ICON_CORNER_RATIO : 0;
  const square = { width: size, height: size };

  return (
    <View
      role="img"
      aria-label={APP_DISPLAY_NAME}
      style={[styles.box, square, { borderRadius }, style]}
      testID={testID}
    >
      <Image
        source={brandAssets.inAppMark.src}
        resizeMode="contain"
        accessibilityIgnoresInvertColors
        style={square}
      />
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
