import type { TextProps } from 'react-native';

const NARROW_LABEL_MAX_LENGTH = 7;

export function resolveEventActionLabelLayout(label: string): { multiWord: boolean; wide: boolean } {
  const trimmed = label.trim();
  const multiWord = /\s/.test(trimmed);
  return { multiWord, wide: multiWord || trimmed.length > NARROW_LABEL_MAX_LENGTH };
}

/** A single word shrinks a little so that it doesn't break. */
export function resolveEventActionLabelTextProps(label: string): TextProps {
  const lines = resolveEventActionLabelLayout(label).multiWord
    ? { numberOfLines: 2 }
    : { numberOfLines: 1, adjustsFontSizeToFit: true, minimumFontScale: 0.88 };
  return { ...lines, maxFontSizeMultiplier: 2, style: { flexShrink: 0 } };
}
