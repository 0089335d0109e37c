import { listSetting, textSetting, urlSetting } from './settings';

// The app treats this festival as a hub even if its row isn't marked as one.

export const BAJA_BEACH_FEST_2026_PARENT_ID = textSetting(
  'FESTIVAL_EVENT_ID',
  process.env.EXPO_PUBLIC_FESTIVAL_EVENT_ID,
  'f3571a15-2026-4b00-8000-000000000001',
);

export const BAJA_BEACH_FEST_2026_SOURCE_EVENT_ID = textSetting(
  'FESTIVAL_SOURCE_EVENT_ID',
  process.env.EXPO_PUBLIC_FESTIVAL_SOURCE_EVENT_ID,
  'featured-festival-2026',
);

export const FEATURED_FESTIVAL = {
  title: textSetting('FESTIVAL_TITLE', process.env.EXPO_PUBLIC_FESTIVAL_TITLE, 'Vozo Vidod Eder 2026'),
  /** All names that the festival's listings use, without the year. */
  names: listSetting('FESTIVAL_NAMES', process.env.EXPO_PUBLIC_FESTIVAL_NAMES, [
    'Vozo Vidod Eder',
    'Baja Beach Fest',
  ]),
  /** If there is no passes page, each offer opens its own link. */
  passesUrl: urlSetting('FESTIVAL_PASSES_URL', process.env.EXPO_PUBLIC_FESTIVAL_PASSES_URL) || null,
};
