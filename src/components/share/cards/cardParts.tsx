import type { ReactNode } from 'react';
import { Image, StyleSheet, Text, type TextProps, View } from 'react-native';

import { AlwaysDark } from '@design/theme/AlwaysDark';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { OravineGlow } from '@design/tokens/brandPalette';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';

import { brandAssets } from '@/domain/imagery/catalog/brandAssets';

// Cards are saved as pictures, so their size, colors and fonts don't depend on the device's settings.
// They use React Native's own `Image`, because only its cropping survives a capture in the browser.

export const STORY_CARD = { width: 1080, height: 1920 };

const BRAND_GRADIENT = [OravineGlow.greenDeep, OravineGlow.bgGreen, OravineGlow.bg];

export function CardText({
  variant = 'body',
  style,
  ...props
}: TextProps & { variant?: keyof typeof textStyles }) {
  return <Text allowFontScaling={false} {...props} style={[textStyles[variant], style]} />;
}

export function CardLink({ url, style }: { url: string; style?: TextProps['style'] }) {
  return (
    <CardText variant="caption" numberOfLines={1} style={style}>
      {url.replace(/^https?:\/\//i, '')}
    </CardText>
  );
}

export function BrandGradient() {
  return (
    <AlwaysDark edition="default">
      <SchemeLinearGradient colors={BRAND_GRADIENT} style={StyleSheet.absoluteFill} />
    </AlwaysDark>
  );
}

export function BrandMark({ size }: { size: number }) {
  return (
    <Image source={brandAssets.inAppMark.src} resizeMode="contain" style={{ width: size, height: size }} />
  );
}

function BrandRow() {
  return (
    <View style={styles.brandRow}>
      <BrandMark size={104} />
      <CardText variant="heading">{APP_DISPLAY_NAME}</CardText>
    </View>
  );
}

export function StoryCard({ children }: { children: ReactNode }) {
  return (
    <View style={styles.story}>
      <BrandGradient />
      <BrandRow />
      {children}
    </View>
  );
}

export function CardGroup({ children }: { children: ReactNode }) {
  return <View style={styles.group}>{children}</View>;
}

const textStyles = StyleSheet.create({
  title: { fontSize: 96, lineHeight: 108, fontWeight: '800', color: OravineGlow.text },
  heading: { fontSize: 56, lineHeight: 68, fontWeight: '800', color: OravineGlow.text },
  body: { fontSize: 46, lineHeight: 60, fontWeight: '500', color: OravineGlow.text },
  accent: { fontSize: 46, lineHeight: 60, fontWeight: '700', color: OravineGlow.mint },
  caption: { fontSize: 32, lineHeight: 44, fontWeight: '500', color: OravineGlow.mintMid },
});

const styles = StyleSheet.create({
  story: { ...STORY_CARD, justifyContent: 'space-between', padding: 88, backgroundColor: OravineGlow.bg },
  brandRow: { flexDirection: 'row', alignItems: 'center', gap: 24 },
  group: { gap: 20 },
});
