/*
 * Holds the fixed choices and level table for profiles: experience levels, pronouns, languages and
 * cultures. The labels are English; for languages and cultures, the code or id also forms the
 * translation key, so changing one means changing the translations with it. An id can't be worked
 * out from its label, because some differ completely, such as "culture-nyc-local" with "Local
 * scene insider".
 */
import type { OnboardingCulturePreference, OnboardingLanguage } from './onboardingState';

/**
 * Both bounds are inclusive and the ranges join without gaps for whole numbers: 50 is still tier 1
 * and 51 is tier 2. A fraction such as 50.5 would fall between two rows. In every row but the
 * last, "requiredXP" equals "max"; the last has no upper bound, so it carries a finite number of
 * its own. Keep the rows in ascending order with "tier" counting up from 1.
 */
export const PROFILE_LEVEL_THRESHOLDS = [
  { name: 'Newcomer', min: 0, max: 50, requiredXP: 50, tier: 1 },
  { name: 'Event Explorer', min: 51, max: 150, requiredXP: 150, tier: 2 },
  { name: 'Scene Regular', min: 151, max: 300, requiredXP: 300, tier: 3 },
  { name: 'Matchday Regular', min: 301, max: 500, requiredXP: 500, tier: 4 },
  { name: 'Event MVP', min: 501, max: 1000, requiredXP: 1000, tier: 5 },
  { name: 'Scene Legend', min: 1001, max: Infinity, requiredXP: 1500, tier: 6 },
] as const;

export const PROFILE_PRONOUN_OPTIONS = [
  { value: 'he/him', label: 'He / Him' },
  { value: 'she/her', label: 'She / Her' },
  { value: 'they/them', label: 'They / Them' },
  { value: 'prefer_not_to_say', label: 'Prefer not to say' },
] as const;

/** The translation key is "language.profileLanguages.<code>". */
export const onboardingLanguages: readonly OnboardingLanguage[] = [
  { code: 'en', label: 'English' },
  { code: 'es', label: 'Spanish' },
  { code: 'pt', label: 'Portuguese' },
  { code: 'fr', label: 'French' },
  { code: 'de', label: 'German' },
  { code: 'it', label: 'Italian' },
  { code: 'ar', label: 'Arabic' },
  { code: 'ko', label: 'Korean' },
  { code: 'ja', label: 'Japanese' },
  { code: 'zh', label: 'Chinese' },
  { code: 'hi', label: 'Hindi' },
  { code: 'pl', label: 'Polish' },
  { code: 'nl', label: 'Dutch' },
  { code: 'tr', label: 'Turkish' },
];

/**
 * Derived from the options, so a language added above is included here without a second edit, in
 * the same order.
 */
export const PROFILE_LANGUAGE_CODES: readonly string[] = onboardingLanguages.map(({ code }) => code);

/** The translation key is "onboarding.languageCulture.cultureOptions.<id>". */
export const PROFILE_CULTURE_OPTIONS: readonly OnboardingCulturePreference[] = [
  { id: 'culture-latam', label: 'Latin American' },
  { id: 'culture-euro-football', label: 'Spanish / European football culture' },
  { id: 'culture-brazilian-pt', label: 'Brazilian / Portuguese-speaking' },
  { id: 'culture-caribbean', label: 'Caribbean' },
  { id: 'culture-african-diaspora', label: 'African diaspora' },
  { id: 'culture-asian-football', label: 'Asian football culture' },
  { id: 'culture-middle-eastern', label: 'Middle Eastern' },
  { id: 'culture-euro-nightlife', label: 'European nightlife' },
  { id: 'culture-nyc-local', label: 'Local scene insider' },
  { id: 'culture-jersey-local', label: 'Neighborhood regular' },
  { id: 'culture-intl-students', label: 'International students' },
  { id: 'culture-expats', label: 'Expats' },
  { id: 'culture-family-friendly', label: 'Family-friendly' },
  { id: 'culture-lgbtq-friendly', label: 'LGBTQ+ friendly' },
  { id: 'culture-women-led', label: 'Women-led spaces' },
];
