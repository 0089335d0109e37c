import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { endPerfTrace, startPerfTrace } from '@/core/telemetry/perfMarks';
import { isUuid } from '@/core/text/uuid';
import { type HostCapabilities, resolveHostCapabilities } from '@/domain/create/hostCapabilities';
import { resolveManagedStatus } from '@/domain/create/managedStatus';
import { type EventVisibility, pickCreateVisibilityFromRow } from '@/domain/events/access/eventVisibility';
import {
  EVENT_SOCIAL_COUNT_COLUMNS,
  type EventSocialCounts,
  mapEventSocialCounts,
} from '@/domain/events/social/eventSocialCounts';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { readPlaceImageUrl } from '@/domain/imagery/rowImage';

const COLUMNS = `id, title, starts_at, ends_at, timezone, city_key, venue_name, city_name, image_url, source_url, source_name, status, duplicate_of_event_id, visibility, audience_tags, review_status, created_by, listed_capacity, plus_ones_allowed, guest_approval_required, checkin_count, ${EVENT_SOCIAL_COUNT_COLUMNS}, event_exact_locations(venue_name), watch_places(image_url, hero_image_url), grants:event_hosts(invite_status, can_edit_details, can_manage_guests, can_send_blasts)`;

export type CreatorStudioHostEvent = {
  id: string;
  title: string;
  startsAt: string | null;
  endsAt: string | null;
  timezone: string;
  venueName: string | null;
  /** The venue's name as everyone sees it. Null without a name, or if the name would reveal a hidden address. */
  publicVenueName: string | null;
  cityName: string | null;
  imageUrl: string | null;
  sourceUrl: string | null;
  sourceName: string | null;
  status: string;
  visibility: EventVisibility;
  reviewStatus: string | null;
  managedStatus: string;
  capacities: { listed: number | null; plusOnesAllowed: boolean; approvalRequired: boolean };
  counts: EventSocialCounts & { checkInCount: number };
  permissions: HostCapabilities;
};

export async function fetchCreatorStudioHostEvent(
  eventId: string,
): Promise<BackendResult<CreatorStudioHostEvent>> {
  const read = await beginMemberRead({ feature: 'create', action: 'fetchHostStudioEvent' });
  if (!read.ok) return read;

  const { client, userId, account, fail } = read.data;
  if (!isUuid(eventId)) return fail.notFound('host_studio_event_invalid', { recoverable: false });
  const trace = startPerfTrace('creator_studio_host_fetch', { screen: 'CreatorStudio' });
  const { data: row, error } = await client
    .from('watch_events')
    .select(COLUMNS)
    .eq('id', eventId)
    .eq('grants.user_id', userId)
    .is('deleted_at', null)
    .maybeSingle();
  endPerfTrace(trace, { success: !error });

  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return fail.fromDatabase(error);
  if (!row) return fail.notFound('host_studio_event_not_found', { recoverable: false });
  const permissions = resolveHostCapabilities(userId, row.created_by, row.grants[0]);
  if (!permissions.manage) return fail.withCode('RLS_DENIED', 'host_studio_denied', { recoverable: false });

  return createBackendSuccess({
    id: row.id,
    title: row.title,
    startsAt: row.starts_at,
    endsAt: row.ends_at,
    timezone: resolveEventTimeZone({ timeZone: row.timezone, cityKey: row.city_key }),
    venueName: row.event_exact_locations?.venue_name ?? row.venue_name,
    publicVenueName: row.venue_name,
    cityName: row.city_name,
    imageUrl: row.image_url ?? readPlaceImageUrl(row.watch_places) ?? null,
    sourceUrl: row.source_url,
    sourceName: row.source_name,
    status: row.status,
    visibility: pickCreateVisibilityFromRow(row),
    reviewStatus: row.review_status,
    managedStatus: resolveManagedStatus(row),
    capacities: {
      listed: row.listed_capacity,
      plusOnesAllowed: row.plus_ones_allowed,
      approvalRequired: row.guest_approval_required,
    },
    counts: { ...mapEventSocialCounts(row), checkInCount: row.checkin_count },
    permissions,
  });
}

export async function leaveEventHosts(eventId: string): Promise<BackendResult<null>> {
  const write = await beginWrite({ feature: 'create', action: 'leaveEventHosts' });
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  const { error } = await withTransientRetry(() =>
    client.from('event_hosts').delete().match({ event_id: eventId, user_id: userId }),
  );
  return error ? fail.fromDatabase(error) : createBackendSuccess(null);
}
