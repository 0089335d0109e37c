import type { Ref } from 'react';
import {
  Platform,
  Text as PlatformText,
  type TextProps as PlatformTextProps,
  StyleSheet,
  type TextStyle,
} from 'react-native';

import { useEditionColors } from '../theme/theme';
import type { ColorToken } from '../tokens/colors';
import { type TextVariant, TypeScale } from '../tokens/typography';
import { resolveDynamicFontSize, resolveDynamicLines, shouldDampDynamicType } from './dynamicType';
import { useFontScale } from './useFontScale';

export interface TextProps extends PlatformTextProps {
  variant?: TextVariant;
  color?: ColorToken;
  /** The level of a heading. By default 1 for a screen's title and 2 for other headings. */
  level?: 1 | 2;
  ref?: Ref<PlatformText>;
}

const variants = StyleSheet.create(TypeScale);

/** Browsers would move an Arabic or Hebrew name to the right, away from its picture. Phones don't. */
const start = Platform.OS === 'web' && StyleSheet.create({ text: { textAlign: 'left' } }).text;

/** If the member enlarges the system font, large text grows by a smaller factor than small text. */
export function Text({
  variant,
  color = variant && 'v3Text',
  level,
  numberOfLines,
  style,
  ...platformProps
}: TextProps) {
  const colors = useEditionColors();
  const fontScale = useFontScale();
  const styles = [start, variant && variants[variant], color && { color: colors[color] }, style];

  const isTitle = variant === 'screenTitle' || variant === 'display';
  const props = {
    // Avoids a single word on the last line. Browsers and Android have their own settings for this.
    lineBreakStrategyIOS: 'push-out' as const,
    ...platformProps,
    numberOfLines: resolveDynamicLines(numberOfLines, fontScale),
    ...(platformProps.role === 'heading' && { 'aria-level': level ?? (isTitle ? 1 : 2) }),
  };

  const damped =
    fontScale > 1 &&
    props.allowFontScaling !== false &&
    dampStyle(StyleSheet.flatten(styles), fontScale, props.maxFontSizeMultiplier);
  if (!damped) return <PlatformText {...props} style={styles} />;

  return (
    <PlatformText
      {...props}
      style={[styles, damped]}
      allowFontScaling={false}
      maxFontSizeMultiplier={undefined}
    />
  );
}

function dampStyle(
  { fontSize, lineHeight, letterSpacing }: TextStyle,
  fontScale: number,
  maxMultiplier?: number | null,
) {
  if (!shouldDampDynamicType(fontSize, fontScale)) return null;

  const dampedSize = resolveDynamicFontSize(fontSize, fontScale, maxMultiplier);
  const ratio = dampedSize / fontSize;
  return {
    fontSize: dampedSize,
    lineHeight: lineHeight && Math.ceil(lineHeight * ratio),
    letterSpacing: letterSpacing && letterSpacing * ratio,
  };
}
