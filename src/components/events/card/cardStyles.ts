/*
 * Supplies a text shadow, picked once per platform when the module loads and switched by colour
 * scheme at render, together with the shared measures of pill labels.
 */
import { Platform, StyleSheet } from 'react-native';

import { useTheme } from '@design/theme/theme';
import { Spacing } from '@design/tokens/spacing';

const SHADOW_COLOR = 'rgba(0, 0, 0, 0.8)';
const PHONE_SHADOW = {
  textShadowColor: SHADOW_COLOR,
  textShadowRadius: 4,
  textShadowOffset: { width: 0, height: 1 },
};
const TEXT_SHADOW: object =
  Platform.OS === 'web' ? { textShadow: `0 1px 4px ${SHADOW_COLOR}` } : PHONE_SHADOW;

/** Dark text gets no shadow, because it would look smudged. */
export function useTextShadow() {
  return useTheme().scheme === 'dark' ? TEXT_SHADOW : undefined;
}

/**
 * An outline laid over a pill gives up one unit of padding for its border, so both stay equally
 * tall: 4 + 14 + 4 = 22, and 1 + 3 + 14 + 3 + 1 = 22.
 */
export const pillStyles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    maxWidth: '100%',
    paddingVertical: 4,
    paddingHorizontal: 9,
    borderRadius: Spacing.pillRadius,
  },
  outline: { paddingVertical: 3, borderWidth: 1 },
  label: { flexShrink: 1, fontSize: 11, lineHeight: 14, fontWeight: '700' },
});
