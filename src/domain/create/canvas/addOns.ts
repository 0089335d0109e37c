import { trimToEmpty } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { isSafeExternalHttpUrl } from '@/domain/events/tickets/externalUrl';
import { parseListedCapacity } from '@/domain/events/time/listingColumns';
import { rsvpDeadlineToClosesAt } from '@/domain/events/time/rsvpWindow';

import type { CreateDraft } from '../createDraft';
import { resolveVenueTimeZone } from '../location/venueTimeZone';
import { type CreateCanvasAddonKey, TEXT_EXTRAS } from '../textExtras';

export function initialCreateCanvasAddons(draft: CreateDraft): CreateCanvasAddonKey[] {
  return TEXT_EXTRAS.filter(({ field }) => trimToEmpty(draft[field]) !== '').map(({ addOn }) => addOn);
}

export function clearCreateCanvasAddon(key: CreateCanvasAddonKey): Partial<CreateDraft> {
  return Object.fromEntries(TEXT_EXTRAS.filter(({ addOn }) => addOn === key).map(({ field }) => [field, '']));
}

export const MAX_DESCRIPTION_LENGTH = 500;
const MAX_VIBES = 12;

/** A published event may keep a deadline that has passed. */
function isDeadlineAhead(draft: CreateDraft): boolean {
  const closesAt = parseInstant(rsvpDeadlineToClosesAt({ ...draft, timeZone: resolveVenueTimeZone(draft) }));
  return closesAt !== null && (closesAt > currentTime() || draft.canvasMode === 'EDIT_PUBLISHED');
}

const DETAIL_CHECKS = {
  description: ({ description }) => description.length <= MAX_DESCRIPTION_LENGTH,
  vibeTags: ({ vibeTags }) => vibeTags.length <= MAX_VIBES,
  eventCapacity: ({ eventCapacity }) => parseListedCapacity(eventCapacity) !== null,
  eventLink: ({ eventLink }) => isSafeExternalHttpUrl(eventLink?.trim()),
  rsvpDeadline: isDeadlineAhead,
  eventPlaylist: ({ eventPlaylist }) => isSafeExternalHttpUrl(eventPlaylist?.trim()),
} satisfies Partial<Record<keyof CreateDraft, (draft: CreateDraft) => boolean>>;

export type CreateDetailField = keyof typeof DETAIL_CHECKS;
const DETAIL_FIELDS = [
  'description',
  'vibeTags',
  'eventCapacity',
  'eventLink',
  'rsvpDeadline',
  'eventPlaylist',
] as const satisfies CreateDetailField[];

export function findDetailProblem(draft: CreateDraft): CreateDetailField | null {
  const isFilled = (field: CreateDetailField) => {
    const value = draft[field];
    return typeof value === 'string' ? value.trim() !== '' : Boolean(value);
  };
  return DETAIL_FIELDS.find((field) => isFilled(field) && !DETAIL_CHECKS[field](draft)) ?? null;
}
