import { NavigationContext } from 'expo-router/react-navigation';
import { use, useEffect, useRef } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

export interface Announced {
  text: string | null | undefined;
  /** Distinguishes two announcements with the same text. */
  id?: string;
  /** Announces only changes, and not the first text. Use this for a text that is part of its screen. */
  onlyChanges?: boolean;
  /** True if the text isn't visible. Android announces only the visible texts of a live region. */
  isUnseen?: boolean;
}

/**
 * Makes screen readers announce a text when it appears or changes. Browsers and Android do this by themselves for a
 * live region, but iOS has no live regions.
 */
export function useAnnounced({ text, id, onlyChanges = false, isUnseen = false }: Announced): void {
  const needsHelp = Platform.OS === 'ios' || (Platform.OS === 'android' && isUnseen);
  const screen = use(NavigationContext);
  const isOld = useRef(onlyChanges);

  useEffect(() => {
    const isNews = !isOld.current && (screen?.isFocused() ?? true);
    isOld.current = false;
    if (needsHelp && text && isNews)
      AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
  }, [id, needsHelp, screen, text]);
}
