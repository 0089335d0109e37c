/*
 * Works out the scene title of a public profile and how much a viewer's labels overlap with it.
 * Both use the same filtered tastes, so hidden interests or tribes affect neither result.
 */
import type { Translate } from '@i18n/translationKey';

import { trimToLowerCase } from '@/core/text/trim';
import { isPresent, uniqueBy } from '@/core/values/lists';

import { normalizeDisplayInterest, normalizeDisplayTribe } from '../display/profileLabels';
import type { PublicUserProfile } from '../publicProfile';
import { resolveSceneIdentityTitle } from '../taste/sceneIdentity';

function resolvePublicTastes({ visibility, interestLabels, tribes }: PublicUserProfile) {
  return {
    interests: (visibility.showInterests ? interestLabels : [])
      .map(normalizeDisplayInterest)
      .filter(isPresent),
    tribes: (visibility.showTribes ? tribes : []).map(normalizeDisplayTribe).filter(isPresent),
  };
}

export const resolvePublicSceneIdentity = (profile: PublicUserProfile, t: Translate) =>
  resolveSceneIdentityTitle({ ...profile.fanPulse, ...resolvePublicTastes(profile) }, t);

export function compareScenes(viewerLabels: readonly string[], profile: PublicUserProfile) {
  const mine = new Set(viewerLabels.map(trimToLowerCase).filter(Boolean));
  const { interests, tribes } = resolvePublicTastes(profile);
  // Duplicates must go before counting, or a label that is both an interest and a tribe would
  // count twice.
  const theirs = uniqueBy([...interests, ...tribes], trimToLowerCase);
  const sharedLabels = theirs.filter((label) => mine.has(trimToLowerCase(label)));
  // Shared labels are in both counts, so they are subtracted once. With 4 viewer labels, 3 profile
  // labels and 2 shared, the union is 5 and the match is 40 percent. Two empty sides give 0, which
  // avoids dividing by zero.
  const union = mine.size + theirs.length - sharedLabels.length;
  return { sharedLabels, matchPercent: union > 0 ? Math.round((sharedLabels.length / union) * 100) : 0 };
}
