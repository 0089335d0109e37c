import type { TablesInsert } from '@/core/backend/database.generated';
import { trimToEmpty, trimToNull, trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import { normalizeCreateEventCategory } from '@/domain/events/categories/eventCategories';
import { civilClockToUtcIso } from '@/domain/events/time/createClock';
import { toEventScheduleUtc } from '@/domain/events/time/createSchedule';
import { watchEventListingColumns } from '@/domain/events/time/listingColumns';
import { resolveDiscoveryQueryCityKeys } from '@/domain/geography/backendCityKeys';

import { resolveDraftExplicitWorldCupContext } from './categoryRules';
import type { CreateDraft } from './createDraft';
import { resolveVenueTimeZone, type VenueZoneInput } from './location/venueTimeZone';
import type { EventPublishDecision } from './publishDecision';
import { isBackendPublishLinkReady } from './publishReadiness';
import { buildCreateSourcePayloadExtras } from './sourcePayloadExtras';
import { UNTITLED_DRAFT, UNTITLED_EVENT } from './untitledEvent';
import { listEventTags } from './vibeTags';
import {
  isWorldCupSceneGatheringCreate,
  isWorldCupVenuePromoCreate,
  isWorldCupWatchPartyCreate,
  resolveWorldCupEventCategory,
  USER_CREATED_WATCH_EVENT_SOURCE,
} from './worldCupCreates';

export type WatchEventDecisionFields = Pick<
  EventPublishDecision,
  'reviewStatus' | 'verificationStatus' | 'trustBadge' | 'officialSource' | 'creatorTrustLevel'
> & { rowStatus: EventPublishDecision['status'] | 'draft' };

export type WatchEventInsertPayload = ReturnType<typeof buildRow>;

type Schedule = Pick<CreateDraft, 'date' | 'startTime' | 'endTime'> & VenueZoneInput;

const VISIBILITY_COLUMN = { public: 'public', unlisted: 'event_only', private: 'private' } as const;

export function mapVisibilityToAudienceTags(visibility: EventVisibility): string[] {
  return visibility === 'public' ? [] : [visibility];
}

export function buildVisibilityColumns(visibility: EventVisibility) {
  return {
    audience_tags: mapVisibilityToAudienceTags(visibility),
    visibility: VISIBILITY_COLUMN[visibility],
  };
}

export function eventScheduleUtcFields({ date, startTime, endTime, ...place }: Schedule) {
  const timeZone = resolveVenueTimeZone(place);
  const schedule = toEventScheduleUtc({ date, startTime, endTime, timeZone });
  return {
    timeZone,
    startsAt: schedule?.startsAt ?? civilClockToUtcIso(date, startTime, timeZone),
    endsAt: schedule?.endsAt ?? civilClockToUtcIso(date, endTime, timeZone),
  };
}

function buildSourcePayload(draft: CreateDraft, creatorTrustLevel: string) {
  const worldCupCategory = resolveWorldCupEventCategory(draft);
  return {
    description: trimToUndefined(draft.description),
    category: worldCupCategory ?? normalizeCreateEventCategory(draft.category),
    teamCode: worldCupCategory && trimToUndefined(draft.worldCupTeamCode),
    neighborhood: trimToUndefined(draft.neighborhood),
    mediaType: draft.mediaType || undefined,
    mediaUrl: trimToUndefined(draft.mediaUrl),
    creatorTrustLevel,
    ...buildCreateSourcePayloadExtras(draft),
    client_publish_id: trimToUndefined(draft.clientPublishId),
  };
}

function buildRow(draft: CreateDraft, createdBy: string, decision: WatchEventDecisionFields) {
  const { timeZone, startsAt, endsAt } = eventScheduleUtcFields(draft);
  const watchPlaceId = trimToEmpty(draft.watchPlaceId);
  const worldCupCategory = resolveWorldCupEventCategory(draft);
  const isWorldCup =
    isWorldCupWatchPartyCreate(draft) ||
    isWorldCupVenuePromoCreate(draft) ||
    resolveDraftExplicitWorldCupContext(draft);
  const ordinaryCategory = draft.category === 'watch_party' || isWorldCup ? 'watch_party' : 'local_event';
  // A venue from the map has an exact city key. Its town's name could match a larger city, so the name is ignored.
  const hasExactKey = Boolean(draft.cityKey) && draft.venueLat !== undefined;
  const { backendCityKey } = resolveDiscoveryQueryCityKeys({
    cityKey: draft.cityKey,
    cityName: hasExactKey ? null : draft.city,
  });

  return {
    match_id: trimToNull(draft.matchId),
    watch_place_id: isUuid(watchPlaceId) ? watchPlaceId : null,
    created_by: createdBy,
    title: draft.title.trim() || (decision.rowStatus === 'draft' ? UNTITLED_DRAFT : UNTITLED_EVENT),
    status: decision.rowStatus,
    vibe_tags: listEventTags(draft),
    starts_at: startsAt,
    ends_at: endsAt,
    timezone: timeZone,
    ...buildVisibilityColumns(draft.visibility),
    city_key: backendCityKey ?? trimToNull(draft.cityKey),
    city_name: trimToNull(draft.city),
    venue_name: trimToNull(draft.venueName),
    image_url: trimToNull(draft.mediaUrl),
    source: worldCupCategory ? USER_CREATED_WATCH_EVENT_SOURCE : null,
    source_payload: buildSourcePayload(draft, decision.creatorTrustLevel),
    is_world_cup_event: isWorldCup,
    is_general_event: isWorldCupSceneGatheringCreate(draft) || !isWorldCup,
    event_category: worldCupCategory ?? ordinaryCategory,
    review_status: decision.reviewStatus,
    verification_status: decision.verificationStatus,
    trust_badge: decision.trustBadge,
    official_source: decision.officialSource,
    ...watchEventListingColumns({ ...draft, timeZone }),
  } satisfies TablesInsert<'watch_events'>;
}

export function buildWatchEventInsertPayload(
  draft: CreateDraft,
  createdBy: string,
  decision: WatchEventDecisionFields,
): WatchEventInsertPayload | null {
  const row = buildRow(draft, createdBy, decision);
  return isBackendPublishLinkReady(draft) && row.starts_at ? row : null;
}
