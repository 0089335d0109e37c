/*
 * Supplies the vibes that a member can pick, and handles the one entry that stands for the
 * member's own words. In the form this entry has the id "other"; once built from text it gets a
 * prefixed id of its own, and both forms are recognized as the same kind. Labels are translated
 * only while they are still the catalog's.
 */
import { hasTranslation } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import type { OnboardingVibe } from './onboardingState';
import { buildOtherEntry, DEFAULT_CATALOG_ICON, OTHER_ENTRY_ID, OTHER_ENTRY_LABEL } from './otherEntry';

export const OTHER_VIBE_ID = OTHER_ENTRY_ID;

/**
 * Stored ids start with this, so a changed prefix would leave earlier custom vibes unrecognized.
 */
const CUSTOM_VIBE_PREFIX = 'vibe-other-';

export const PRESET_ONBOARDING_VIBES: readonly (OnboardingVibe & { icon: string })[] = [
  { id: 'high-energy', label: 'High-energy', icon: '🔥' },
  { id: 'low-key', label: 'Low-key', icon: '🌙' },
  { id: 'social', label: 'Social', icon: '🫶' },
  { id: 'creative', label: 'Creative', icon: '🎨' },
  { id: 'foodie', label: 'Foodie', icon: '🍕' },
  { id: 'live-music', label: 'Live music', icon: '🎤' },
  { id: 'sports-fan', label: 'Sports fan', icon: '🙌' },
  { id: 'networking', label: 'Networking', icon: '🤝' },
  { id: 'date-night', label: 'Date night', icon: '💫' },
  { id: 'family-friendly', label: 'Family-friendly', icon: '👨\u200D👩\u200D👧' },
  { id: 'outdoorsy', label: 'Outdoorsy', icon: '🌆' },
  { id: 'wellness', label: 'Wellness', icon: '🧘' },
  { id: 'hidden-gems', label: 'Hidden gems', icon: '💎' },
  { id: 'big-crowds', label: 'Big crowds', icon: '🎉' },
  { id: 'small-groups', label: 'Small groups', icon: '🛋️' },
  { id: 'last-minute', label: 'Last-minute plans', icon: '⚡' },
  { id: OTHER_VIBE_ID, label: OTHER_ENTRY_LABEL, icon: DEFAULT_CATALOG_ICON },
];

export const ONBOARDING_VIBE_ICONS: Readonly<Record<string, string>> = Object.fromEntries(
  PRESET_ONBOARDING_VIBES.map(({ id, icon }) => [id, icon]),
);

/**
 * Leaves out the icon, so that it doesn't end up in the member's answers.
 */
export function mapPresetOnboardingVibe({ id, label }: OnboardingVibe): OnboardingVibe {
  return { id, label };
}

export const onboardingVibes: readonly OnboardingVibe[] =
  PRESET_ONBOARDING_VIBES.map(mapPresetOnboardingVibe);

/**
 * Gives null for blank text and for the word "other" itself, in any case.
 */
export function buildCustomOtherVibe(text: string): OnboardingVibe | null {
  return buildOtherEntry(CUSTOM_VIBE_PREFIX, text);
}

export function isOtherVibeId(id: string): boolean {
  return id === OTHER_VIBE_ID || id.startsWith(CUSTOM_VIBE_PREFIX);
}

export function localizeVibeLabel({ id, label }: OnboardingVibe, translate: Translate): string {
  const key = `vibeCatalog.${id}`;
  // The label must match as well as the id: "other" with the label "Other" is translated, but
  // "other" with "Chess nights" is shown as typed. Rewording a preset's label also stops the
  // translation of answers stored with the old one.
  const isPreset = PRESET_ONBOARDING_VIBES.some((preset) => preset.id === id && preset.label === label);
  return isPreset && hasTranslation(key) ? translate(key) : label;
}
