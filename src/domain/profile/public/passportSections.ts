/*
 * Builds the chips for the interests, tribes and teams of a public profile. Interests come from
 * the declared labels first and the scene history second, and both go into one map keyed by a
 * canonical identity, so the first source to name an interest decides its chip. Tribes and teams
 * are mapped straight from their lists, with the position in the chip id. Labels are translated
 * last, after identities have been compared.
 */
import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate } from '@i18n/translationKey';

import { trimToLowerCase } from '@/core/text/trim';
import { localizeInterestLabel, PRESET_ONBOARDING_INTERESTS } from '@/domain/onboarding/interestCatalog';
import { localizeSportName } from '@/domain/sports/preferences/sportInterests';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';

import {
  normalizeDisplayInterest,
  normalizeDisplayTribe,
  resolvePublicProfileTeams,
} from '../display/profileLabels';
import { titleCaseSlug } from '../displayNames';
import type { PublicUserProfile } from '../publicProfile';
import { localizeSceneLabel } from '../taste/sceneCatalogs';

export type ProfilePassportChip = { id: string; label: string };
export type ProfilePassportSections = Record<'interests' | 'tribes' | 'teams', ProfilePassportChip[]>;

type PassportSource = Pick<PublicUserProfile, 'interestLabels' | 'tribes' | 'teams'> & {
  visibility: Pick<PublicUserProfile['visibility'], 'showInterests' | 'showTribes'>;
  sceneHistoryByCategory?: PublicUserProfile['sceneHistoryByCategory'];
};

const MAX_SCENE_CATEGORIES = 4;

/** Gives "int-music", "music" and "Music" the same identity, so that the interest is shown only once. */
function canonicalInterestIdentity(stored: string, label: string): string {
  // Lowercasing comes before the prefix is removed, so "INT_Music" also becomes "music".
  const value = trimToLowerCase(stored).replace(/^int[_-]/, '');
  const name = trimToLowerCase(label);
  const preset = PRESET_ONBOARDING_INTERESTS.find(
    ({ id, label: presetLabel }) =>
      id === value || presetLabel.toLowerCase() === value || presetLabel.toLowerCase() === name,
  );
  // The prefixes keep a custom interest from sharing a key with a preset. The shown name steps in
  // if the stored value is empty: "int-" with the label "Jazz" gives "custom:jazz" when no preset
  // matches.
  return preset ? `preset:${preset.id}` : `custom:${value || name}`;
}

/** Some events use the category of a preset interest instead of its id: "food_drink" is "Food". */
function findInterestOfCategory(category: string): string {
  // The first preset of the category wins. A category without a preset is returned unchanged and
  // can still become a custom interest.
  return PRESET_ONBOARDING_INTERESTS.find((preset) => preset.category === category)?.id ?? category;
}

/**
 * Must equal the prefix that canonicalInterestIdentity writes, because localizeInterest cuts it
 * off to get the preset id back.
 */
const PRESET_IDENTITY = 'preset:';

function localizeInterest(identity: string, label: string, t: Translate): string {
  return identity.startsWith(PRESET_IDENTITY)
    ? localizeInterestLabel({ id: identity.slice(PRESET_IDENTITY.length), label }, t)
    : (localizeSportName(label, t) ?? label);
}

/** An interest may be the member's own words, which aren't translated. The name of a category always is. */
function localizeCategory(identity: string, label: string, t: Translate): string {
  return translateKnownCopy(localizeInterest(identity, label, t), t);
}

/**
 * The order of the tests decides mixed names: "Rooftop Lounge" becomes "Rooftop", not "Social".
 * Other names just lose a final "vibe" or "vibes", so "Beach Vibes" becomes "Beach".
 */
function shortenTribeLabel(tribe: string): string {
  const name = tribe.toLowerCase();
  if (name.includes('rooftop')) return 'Rooftop';
  if (name.includes('live music')) return 'Live Music';
  if (name.includes('lounge')) return 'Social';
  return tribe.replace(/\s*\bvibes?$/i, '').trim();
}

export function buildPublicProfilePassportSections(
  profile: PassportSource,
  t: Translate,
): ProfilePassportSections {
  const { visibility, interestLabels, tribes, teams, sceneHistoryByCategory = [] } = profile;
  const interests = new Map<string, ProfilePassportChip>();
  // Skips an empty label and an identity that is already in the map. The map keeps insertion
  // order, which is the order of the chips.
  const addInterest = (prefix: string, stored: string, label: string, localize = localizeInterest) => {
    const identity = canonicalInterestIdentity(stored, label);
    if (label && !interests.has(identity))
      interests.set(identity, { id: `${prefix}-${identity}`, label: localize(identity, label, t) });
  };
  if (visibility.showInterests) {
    for (const stored of interestLabels)
      addInterest('interest', stored, normalizeDisplayInterest(stored) ?? '');
  }
  // The limit applies before duplicates are dropped. If two of the first four categories match
  // interests already added, two chips are added and a fifth category isn't tried.
  for (const { category } of sceneHistoryByCategory.slice(0, MAX_SCENE_CATEGORIES)) {
    addInterest('scene-cat', findInterestOfCategory(category), titleCaseSlug(category), localizeCategory);
  }

  return {
    interests: [...interests.values()],
    tribes: (visibility.showTribes ? tribes : []).flatMap((stored, position) => {
      // A tribe without a display label is dropped, but positions count the unfiltered list. Two
      // equal labels therefore still get different ids.
      const label = normalizeDisplayTribe(stored);
      return label
        ? [{ id: `tribe-${position}-${label}`, label: localizeSceneLabel(shortenTribeLabel(label), t) }]
        : [];
    }),
    teams: resolvePublicProfileTeams(teams).map((label, position) => ({
      id: `team-${position}-${label}`,
      label: localizeTeamName(label, t),
    })),
  };
}
