import { mergeEdits, mergeListEdits, pickChanged } from '@/core/values/edits';

import type { PublicEntity } from './publicEntity';

const splitCities = (cities: string) =>
  cities
    .split(',')
    .map((city) => city.trim())
    .filter(Boolean);

export const startEntityProfileDraft = (entity: PublicEntity) => ({
  bio: entity.bio ?? '',
  websiteUrl: entity.websiteUrl ?? '',
  instagramUrl: entity.instagramUrl ?? '',
  avatarUrl: entity.avatarUrl ?? '',
  coverUrl: entity.coverUrl ?? '',
  opportunityStatus: entity.opportunityStatus,
  lookingFor: entity.lookingFor,
  opportunityTypes: entity.opportunityTypes,
  cities: entity.opportunityCities.join(', '),
  opportunityDescription: entity.opportunityDescription ?? '',
});

type EntityProfileDraft = ReturnType<typeof startEntityProfileDraft>;

/** Lists are merged with changes that another device has stored. */
export function pickEntityProfileEdits(
  stored: EntityProfileDraft,
  shown: EntityProfileDraft,
  draft: EntityProfileDraft,
) {
  const { cities, ...changes } = pickChanged(
    stored,
    mergeEdits(stored, shown, draft, {
      cities: (held, before, after) =>
        mergeListEdits(splitCities(held), splitCities(before), splitCities(after)).join(', '),
    }),
  );
  return { ...changes, opportunityCities: cities === undefined ? undefined : splitCities(cities) };
}
