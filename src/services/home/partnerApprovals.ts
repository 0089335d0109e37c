import { getSupabaseSafe } from '@/core/backend/client';
import { isMissingTableError } from '@/core/backend/databaseErrors';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { currentTime } from '@/core/time/clock';
import { MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { isOneOf } from '@/core/values/read';

const PARTNER_TYPES = ['organizer', 'promoter', 'organization', 'venue'] as const;
const MAX_SPOTLIGHT_PARTNERS = 3;
const MISSING_TABLE_PAUSE_MS = 5 * MINUTE_MS;
const ENTITY_APPROVALS = 'partner_entity_approvals';
const EVENT_APPROVALS = 'partner_event_attribution_approvals';

export interface ApprovedCityPartner {
  publicEntityId: string;
  entityType: (typeof PARTNER_TYPES)[number];
  name: string;
  imageUrl: string;
}

const pausedUntil = new Map<string, number>();

function canRequestPartnerTable(table: string): boolean {
  return Date.now() >= (pausedUntil.get(table) ?? 0);
}

function clientFor(table: string) {
  return canRequestPartnerTable(table) ? getSupabaseSafe() : null;
}

function noteMissingPartnerTable(table: string, error: unknown): void {
  if (isMissingTableError(error)) pausedUntil.set(table, Date.now() + MISSING_TABLE_PAUSE_MS);
}

function isInForce(approval: { approval_status: string; approved_at: string | null } | null): boolean {
  return (
    approval?.approval_status === 'approved' &&
    (parseInstant(approval.approved_at) ?? Infinity) <= currentTime()
  );
}

/** Partners are optional, so an error counts as an empty list. */
export async function fetchApprovedCityPartners(city: string): Promise<ApprovedCityPartner[]> {
  const cityKey = city.trim().toLowerCase();
  const client = clientFor(ENTITY_APPROVALS);
  if (!client || !/^[a-z0-9][a-z0-9-]*$/.test(cityKey)) return [];

  const { data, error } = await client
    .from(ENTITY_APPROVALS)
    .select(
      'approval_status, approved_at, spotlight_image_url, public_entities(id, name, entity_type, status)',
    )
    .match({ approval_status: 'approved', spotlight_enabled: true, spotlight_city_key: cityKey })
    .limit(MAX_SPOTLIGHT_PARTNERS);
  noteMissingPartnerTable(ENTITY_APPROVALS, error);

  return (data ?? [])
    .filter(isInForce)
    .flatMap(({ public_entities: entity, spotlight_image_url: imageUrl }) => {
      const name = trimToNull(entity?.name);
      if (!name || entity.status !== 'active' || !imageUrl?.startsWith('https://')) return [];
      const { id: publicEntityId, entity_type: entityType } = entity;
      return isOneOf(entityType, PARTNER_TYPES) ? [{ publicEntityId, entityType, name, imageUrl }] : [];
    });
}

export async function fetchApprovedPartnerIdentity(publicEntityId: string): Promise<boolean> {
  const client = clientFor(ENTITY_APPROVALS);
  if (!client || !isUuid(publicEntityId)) return false;

  const { data, error } = await client
    .from(ENTITY_APPROVALS)
    .select('approval_status, approved_at')
    .eq('public_entity_id', publicEntityId)
    .maybeSingle();
  noteMissingPartnerTable(ENTITY_APPROVALS, error);
  return isInForce(data);
}

export async function fetchApprovedPartnerEventAttribution(
  eventId: string,
  organizerId: string,
): Promise<boolean> {
  const client = clientFor(EVENT_APPROVALS);
  if (!client || !isUuid(eventId) || !isUuid(organizerId)) return false;

  const link = await client
    .from('organizer_public_entities')
    .select('public_entity_id')
    .eq('organizer_id', organizerId)
    .maybeSingle();
  if (link.error) return false;

  const { data, error } = await client
    .from(EVENT_APPROVALS)
    .select('approval_status, approved_at')
    .match({ event_id: eventId, public_entity_id: link.data?.public_entity_id ?? organizerId })
    .maybeSingle();
  noteMissingPartnerTable(EVENT_APPROVALS, error);
  return isInForce(data);
}
