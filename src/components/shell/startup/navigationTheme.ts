import { DarkTheme, DefaultTheme, type Theme as NavigationTheme } from 'expo-router';

import type { Theme } from '@design/theme/theme';

export function getOravineNavigationTheme({ scheme, colors }: Theme): NavigationTheme {
  return {
    ...(scheme === 'dark' ? DarkTheme : DefaultTheme),
    colors: {
      primary: colors.ovMint,
      background: colors.ovBg,
      card: colors.ovPanel,
      text: colors.ovText,
      border: colors.ovBorder,
      notification: colors.brandMintMuted,
    },
  };
}
