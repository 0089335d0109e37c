import { layEdits, layListEdits, pickChanged } from '@/core/values/edits';

import type { PublicEntity } from './publicEntity';

const splitCities = (cities: string) =>
  cities
    .split(',')
    .map((city) => city.trim())
    .filter(Boolean);

/** A profile as its form shows it. */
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

/** What to send of a draft: the lists also hold what another device has added to them by now. */
export function pickEntityProfileEdits(
  stored: EntityProfileDraft,
  shown: EntityProfileDraft,
  draft: EntityProfileDraft,
) {
  const { cities, ...changes } = pickChanged(
    stored,
    layEdits(stored, shown, draft, {
      cities: (held, before, after) =>
        layListEdits(splitCities(held), splitCities(before), splitCities(after)).join(', '),
    }),
  );
  return { ...changes, opportunityCities: cities === undefined ? undefined : splitCities(cities) };
}
