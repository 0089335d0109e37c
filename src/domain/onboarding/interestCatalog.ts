import { hasTranslation } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import type { ProfileInterestCluster } from '@/domain/profile/profile';
import { localizeSportName, resolveSportsInterestId } from '@/domain/sports/preferences/sportInterests';

import type { OnboardingInterest } from './onboardingState';
import { buildOtherEntry, DEFAULT_CATALOG_ICON, OTHER_ENTRY_ID, OTHER_ENTRY_LABEL } from './otherEntry';

export const OTHER_INTEREST_ID = OTHER_ENTRY_ID;

const CUSTOM_INTEREST_PREFIX = 'int-other-';

export const PROFILE_INTEREST_CATEGORY_COLORS = {
  sports: 'rgba(34,197,94,0.2)',
  music: 'rgba(236,72,153,0.2)',
  nightlife: 'rgba(168,85,247,0.2)',
  food_drink: 'rgba(249,115,22,0.2)',
  arts_culture: 'rgba(59,130,246,0.2)',
  wellness: 'rgba(20,184,166,0.2)',
  family: 'rgba(245,158,11,0.2)',
  lgbtq: 'rgba(139,92,246,0.24)',
  other: 'rgba(155,250,208,0.2)',
} as const;

type ProfileInterestCategory = keyof typeof PROFILE_INTEREST_CATEGORY_COLORS;

const PRESETS: readonly { id: string; label: string; category: ProfileInterestCategory; icon: string }[] = [
  { id: 'sports', label: 'Sports', category: 'sports', icon: '🏟️' },
  { id: 'music', label: 'Music', category: 'music', icon: '🎵' },
  { id: 'nightlife', label: 'Nightlife', category: 'nightlife', icon: '🍸' },
  { id: 'food', label: 'Food', category: 'food_drink', icon: '🍽️' },
  { id: 'culture', label: 'Culture', category: 'arts_culture', icon: '🎭' },
  { id: 'fitness', label: 'Fitness', category: 'wellness', icon: '💪' },
  { id: 'tech', label: 'Tech', category: 'other', icon: '💻' },
  { id: 'gaming', label: 'Gaming', category: 'other', icon: '🎮' },
  { id: 'fashion', label: 'Fashion', category: 'arts_culture', icon: '👟' },
  { id: 'outdoors', label: 'Outdoors', category: 'wellness', icon: '🌲' },
  { id: 'wellness', label: 'Wellness', category: 'wellness', icon: '🧘' },
  { id: 'business', label: 'Business', category: 'other', icon: '💼' },
  { id: 'travel', label: 'Travel', category: 'other', icon: '✈️' },
  { id: 'community', label: 'Community', category: 'other', icon: '🤝' },
  { id: OTHER_INTEREST_ID, label: OTHER_ENTRY_LABEL, category: 'other', icon: DEFAULT_CATALOG_ICON },
];

export const PRESET_ONBOARDING_INTERESTS: readonly OnboardingInterest[] = PRESETS.map(
  ({ id, label, category }) => ({ id, label, category }),
);

export const ONBOARDING_INTEREST_ICONS: Readonly<Record<string, string>> = Object.fromEntries(
  PRESETS.map(({ id, icon }) => [id, icon]),
);

export function mapPresetOnboardingInterest(interest: OnboardingInterest): ProfileInterestCluster {
  const preset = PRESETS.find(({ id }) => id === interest.id);
  const category = preset?.category ?? (interest.category === 'other' ? 'other' : 'arts_culture');
  return {
    id: `int-${interest.id}`,
    category,
    label: interest.label,
    icon: preset?.icon ?? DEFAULT_CATALOG_ICON,
    color: PROFILE_INTEREST_CATEGORY_COLORS[category],
  };
}

export const PRESET_PROFILE_INTEREST_CLUSTERS: readonly ProfileInterestCluster[] =
  PRESET_ONBOARDING_INTERESTS.filter(({ id }) => id !== OTHER_INTEREST_ID).map(mapPresetOnboardingInterest);

export function buildCustomOtherInterestCluster(text: string): ProfileInterestCluster | null {
  const entry = buildOtherEntry(CUSTOM_INTEREST_PREFIX, text);
  return (
    entry && {
      ...entry,
      category: 'other',
      icon: DEFAULT_CATALOG_ICON,
      color: PROFILE_INTEREST_CATEGORY_COLORS.other,
    }
  );
}

export function isOtherInterestId(id: string): boolean {
  return id === OTHER_INTEREST_ID || id.startsWith(CUSTOM_INTEREST_PREFIX);
}

/** The entry "other" has the member's own words as its label. These aren't translated. */
export function localizeInterestLabel(
  { id, label }: { id: string; label: string },
  translate: Translate,
): string {
  const key = `interestCatalog.${id}`;
  const isPreset = PRESETS.some((preset) => preset.id === id && preset.label === label);
  if (isPreset && hasTranslation(key)) return translate(key);
  const sport = resolveSportsInterestId(`int-${id}`);
  return (sport && localizeSportName(sport, translate)) ?? label;
}
