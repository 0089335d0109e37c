import { trimToUndefined } from '@/core/text/trim';

import type { CreateDraft } from '../createDraft';
import { deriveCityKey } from './venueCity';

export type CreateWhereValue = Pick<
  CreateDraft,
  | 'venueName'
  | 'city'
  | 'cityKey'
  | 'watchPlaceId'
  | 'venueAddress'
  | 'venueLat'
  | 'venueLng'
  | 'venueProviderId'
>;

export const MIN_PLACE_LENGTH = 2;

export function pickWhere(draft: CreateDraft): CreateWhereValue {
  const { venueName, city, cityKey, watchPlaceId, venueAddress, venueLat, venueLng, venueProviderId } = draft;
  return { venueName, city, cityKey, watchPlaceId, venueAddress, venueLat, venueLng, venueProviderId };
}

export function clearEventWhereLocationMetadata<Where extends Partial<CreateWhereValue>>(
  where: Where,
): Where {
  return {
    ...where,
    watchPlaceId: undefined,
    venueAddress: undefined,
    venueLat: undefined,
    venueLng: undefined,
    venueProviderId: undefined,
  };
}

export function changeCityByHand(where: CreateWhereValue, city: string): CreateWhereValue {
  return { ...clearEventWhereLocationMetadata(where), city, cityKey: undefined };
}

export function moveEvent({ cityKey }: CreateDraft, where: CreateWhereValue): Partial<CreateDraft> {
  return { ...where, ...(where.cityKey !== cityKey && { matchId: undefined, timeZone: undefined }) };
}

export function finishWhere(where: CreateWhereValue): CreateWhereValue {
  const city = where.city.trim();
  return {
    ...where,
    venueName: where.venueName.trim(),
    city,
    cityKey: trimToUndefined(where.cityKey) ?? deriveCityKey(city),
    venueAddress: trimToUndefined(where.venueAddress),
  };
}
