import { firstNonBlank, trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { isRecord, readArray, readNumber, readOneOf, readRecord, readStringList } from '@/core/values/read';
import { persistableRemoteMediaUrl } from '@/domain/media/mediaUri';

import { type CreateCoHostPerson, parseCreateCoHosts, serializeCreateCoHosts } from './coHosts';
import { COVER_PROVIDERS, COVER_SOURCES, type CoverAttribution, type CreateExtras } from './createExtras';
import {
  buildEventPresentation,
  hasEventPresentationInput,
  readEventPresentationFromSourcePayload,
} from './eventPresentation';
import { type StoredTextExtras, TEXT_EXTRAS, type TextExtras } from './textExtras';
import { readTitleStyleIdFromSourcePayload } from './titleStyles';

/** Settings from earlier releases that have no effect. */
export const UNENFORCED_CREATE_EXTRA_KEYS = [
  'allowInvitedEditors',
  'guestApprovalRequired',
  'remindersEnabled',
];

export type CreateSourcePayloadExtras = ReturnType<typeof buildCreateSourcePayloadExtras>;

function readPeople(people: unknown): CreateCoHostPerson[] | undefined {
  const named = readArray(people).flatMap((person) => {
    const { avatarUrl, ...texts } = readRecord(person);
    const userId = trimToEmpty(texts.userId);
    const displayName = trimToEmpty(texts.displayName);
    return userId && displayName ? [{ userId, displayName, avatarUrl: trimToUndefined(avatarUrl) }] : [];
  });
  return named.length > 0 ? named : undefined;
}

function buildLocation({ venueLat, venueLng, ...draft }: CreateExtras) {
  const location = {
    venueAddress: trimToUndefined(draft.venueAddress),
    venueLat: readNumber(venueLat) ?? undefined,
    venueLng: readNumber(venueLng) ?? undefined,
    venueProviderId: trimToUndefined(draft.venueProviderId),
  };
  return Object.values(location).some((value) => value !== undefined) ? location : undefined;
}

/** If the result is merged into an older payload, an undefined field removes the old value. */
export function buildCreateSourcePayloadExtras(draft: CreateExtras & { vibeTags?: readonly string[] }) {
  const coHostPeople = readPeople(draft.coHostPeople);
  const coHosts = coHostPeople?.map(({ displayName }) => displayName) ?? parseCreateCoHosts(draft.coHosts);
  const texts: StoredTextExtras = {};
  for (const { field, payloadKey } of TEXT_EXTRAS) texts[payloadKey] = trimToUndefined(draft[field]);
  return {
    ...texts,
    hostNotes: trimToUndefined(draft.hostNotes),
    coHostPeople,
    coHosts: coHosts.length > 0 ? coHosts : undefined,
    titleStyleId: draft.titleStyleId || undefined,
    presentation: hasEventPresentationInput(draft) ? buildEventPresentation(draft) : undefined,
    coverSource: draft.coverSource || undefined,
    coverTemplateId: trimToUndefined(draft.coverTemplateId),
    coverTemplateVersion: readNumber(draft.coverTemplateVersion) ?? undefined,
    // Leave out a poster frame that exists only on this device.
    coverPosterUrl: persistableRemoteMediaUrl(draft.coverPosterUrl),
    providerAssetId: trimToUndefined(draft.coverProviderAssetId),
    attribution: draft.coverAttribution,
    location: buildLocation(draft),
  };
}

export function stripUnenforcedCreateExtras<Payload extends object>(
  sourcePayload: Payload,
): Partial<Payload> {
  const payload: Partial<Payload> = { ...sourcePayload };
  for (const key of UNENFORCED_CREATE_EXTRA_KEYS) Reflect.deleteProperty(payload, key);
  return payload;
}

function readAttribution(value: unknown): CoverAttribution | undefined {
  if (!isRecord(value)) return undefined;
  return {
    provider: readOneOf(value.provider, COVER_PROVIDERS) ?? undefined,
    creatorName: trimToUndefined(value.creatorName),
    creatorUrl: trimToUndefined(value.creatorUrl),
    sourceUrl: trimToUndefined(value.sourceUrl),
  };
}

export function readCreateSourcePayloadExtras(sourcePayload: unknown): CreateExtras {
  const payload = readRecord(sourcePayload);
  const location = readRecord(payload.location);
  const presentation = readEventPresentationFromSourcePayload(payload);
  const coHostPeople = readPeople(payload.coHostPeople);
  const coHosts = coHostPeople?.map(({ displayName }) => displayName) ?? readStringList(payload.coHosts);
  const texts: TextExtras = {};
  for (const { field, payloadKey } of TEXT_EXTRAS) texts[field] = trimToUndefined(payload[payloadKey]);
  return {
    ...texts,
    hostNotes: trimToUndefined(payload.hostNotes),
    coHostPeople,
    coHosts: firstNonBlank(serializeCreateCoHosts(coHosts)) ?? undefined,
    titleStyleId: readTitleStyleIdFromSourcePayload(payload),
    // Leave out a theme that follows the vibe tags. Otherwise, the editor would treat it as the host's choice,
    // and keep it when the tags change.
    themeId: presentation?.explicitTheme ? presentation.themeId : undefined,
    effectId: presentation?.effectId,
    coverSource: readOneOf(payload.coverSource, COVER_SOURCES) ?? undefined,
    coverTemplateId: trimToUndefined(payload.coverTemplateId),
    coverTemplateVersion: readNumber(payload.coverTemplateVersion) ?? undefined,
    coverPosterUrl: trimToUndefined(payload.coverPosterUrl),
    coverProviderAssetId: trimToUndefined(payload.providerAssetId),
    coverAttribution: readAttribution(payload.attribution),
    venueAddress: trimToUndefined(location.venueAddress),
    venueLat: readNumber(location.venueLat) ?? undefined,
    venueLng: readNumber(location.venueLng) ?? undefined,
    venueProviderId: trimToUndefined(location.venueProviderId),
  };
}
