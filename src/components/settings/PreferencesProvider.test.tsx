/*
 * Tests PreferencesProvider through what a member would see: text colors, language and a word that
 * shows the motion setting. Each test prepares storage or the session first, then opens the app,
 * and then changes a setting while the screen stays mounted.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { useReducedMotion } from '@design/motion/useReducedMotion';
import { Text } from '@design/text/Text';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { AppearancePreferenceControl } from '@design/theme/AppearancePreferenceControl';
import { APPEARANCE_PREFERENCE_STORAGE_KEY } from '@design/theme/appearanceStore';
import { OravineV3 } from '@design/tokens/brandPalette';
import { device } from '@dev/testing/device';
import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { useLocaleStore } from '@/stores/settings/useLocaleStore';
import { useV4CardPreferencesStore } from '@/stores/settings/useV4CardPreferencesStore';

import { PreferencesProvider } from './PreferencesProvider';

/**
 * Turns the value of the hook into text, so that the tests can read it from the screen.
 */
function Motion() {
  return <Text>{useReducedMotion() ? 'still' : 'moving'}</Text>;
}

async function openApp() {
  render(
    <PreferencesProvider>
      <AppearancePreferenceControl />
      <Motion />
      <AlwaysDark>
        <Text variant="body">Sign in</Text>
      </AlwaysDark>
    </PreferencesProvider>,
  );
  // The provider starts its hydration in effects and doesn't wait for it. This empty async act
  // lets pending promises settle before a test reads the screen.
  await act(async () => {});
}

/**
 * The style prop may be a nested array, so it's flattened before the color is read.
 */
const colorOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style).color;

it('restores the appearance, and updates the colors and language of an open screen', async () => {
  // Must be set before the app opens, because the provider reads the appearance once, on mount.
  device.storage.set(APPEARANCE_PREFERENCE_STORAGE_KEY, 'light');
  await openApp();
  // The text inside AlwaysDark keeps the dark color although the stored choice is light.
  expect([colorOf('Appearance'), colorOf('Sign in')]).toEqual([OravineV3.light.text, OravineV3.dark.text]);

  fireEvent.press(screen.getByRole('radio', { name: 'Dark' }));
  await act(() => useLocaleStore.getState().setLanguage('es'));
  expect(colorOf('Apariencia')).toBe(OravineV3.dark.text);
  expect(device.storage.get(APPEARANCE_PREFERENCE_STORAGE_KEY)).toBe('dark');
});

it('applies a member’s card preferences to that member only', async () => {
  setSignedInUser(ANA_ID);
  await openApp();
  await act(() => useV4CardPreferencesStore.getState().setPreferences({ motion: 'reduced' }));
  expect(screen.getByText('still')).toBeTruthy();

  await act(async () => setSignedInUser(BEN_ID));
  expect(screen.getByText('moving')).toBeTruthy();

  // Going back to the first member shows that the choice was kept for her, not just cleared by the
  // switch.
  await act(async () => setSignedInUser(ANA_ID));
  expect(screen.getByText('still')).toBeTruthy();
});
