/** Reads events from the ticketing partner's API. */

type Env = Record<string, string | undefined>;

/** An event in the form that the database expects. Every field has been checked. */
export type PartnerEvent = {
  id: string;
  title: string;
  description: string | null;
  starts_at: string;
  ends_at: string | null;
  timezone: string | null;
  venue_name: string | null;
  address: string | null;
  city: string | null;
  lat: number | null;
  lng: number | null;
  ticket_url: string | null;
  image_url: string | null;
  is_cancelled: boolean;
};

export class PartnerFailure extends Error {
  constructor(readonly code: 'partner_refused' | 'partner_unavailable' | 'answer_unreadable') {
    super(code);
  }
}

const PARTNER = 'https://smartboard-api.shotgun.live/api/shotgun';
const MAX_EVENTS = 200;
const ANSWER_WITHIN_MS = 20_000;
/**
 * Events are still updated for a day after their end. An event that was cut short may already be over at the next sync,
 * and would otherwise keep its old end.
 */
const UPDATED_AFTER_END_MS = 24 * 60 * 60 * 1000;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function readText(value: unknown, maxLength: number): string | null {
  const text = typeof value === 'string' || typeof value === 'number' ? String(value) : '';
  const plain = text
    .replace(/<[^>]*>/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
  return plain ? plain.slice(0, maxLength) : null;
}

function readInstant(value: unknown): string | null {
  const time = typeof value === 'string' || typeof value === 'number' ? new Date(value) : null;
  return time && Number.isFinite(time.getTime()) ? time.toISOString() : null;
}

function readAddress(value: unknown): string | null {
  const text = readText(value, 1000);
  return text && URL.canParse(text) && new URL(text).protocol === 'https:' ? text : null;
}

function readDegrees(value: unknown, limit: number): number | null {
  return typeof value === 'number' && Math.abs(value) <= limit ? value : null;
}

function readTimeZone(value: unknown): string | null {
  try {
    return typeof value === 'string' && new Intl.DateTimeFormat('en', { timeZone: value }) ? value : null;
  } catch {
    return null;
  }
}

function readEvent(value: unknown): PartnerEvent[] {
  if (!isRecord(value)) return [];
  const place = isRecord(value.geolocation) ? value.geolocation : {};
  const id = readText(value.id, 100);
  const title = readText(value.name, 300);
  const startsAt = readInstant(value.startTime);
  if (!id || !title || !startsAt || !value.publishedAt) return [];

  return [
    {
      id,
      title,
      description: readText(value.description, 5000),
      starts_at: startsAt,
      ends_at: readInstant(value.endTime),
      timezone: readTimeZone(value.timezone),
      venue_name: readText(place.venue, 300),
      address: readText(place.street, 300),
      city: readText(place.city, 120),
      lat: readDegrees(place.lat, 90),
      lng: readDegrees(place.lng, 180),
      ticket_url: readAddress(value.url),
      image_url: readAddress(value.coverUrl),
      is_cancelled: Boolean(value.cancelledAt),
    },
  ];
}

export async function fetchPartnerEvents(
  env: Env,
  { organizerId, token }: { organizerId: string; token: string },
): Promise<PartnerEvent[]> {
  const address = `${env.TICKETING_PARTNER_URL ?? PARTNER}/organizers/${encodeURIComponent(organizerId)}/events`;
  const response = await fetch(address, {
    // Send the token in a header, because addresses are written to logs.
    headers: { Authorization: `Bearer ${token}`, Accept: 'application/json' },
    redirect: 'error',
    signal: AbortSignal.timeout(ANSWER_WITHIN_MS),
  }).catch(() => {
    throw new PartnerFailure('partner_unavailable');
  });
  if ([401, 403, 404].includes(response.status)) throw new PartnerFailure('partner_refused');
  if (!response.ok) throw new PartnerFailure('partner_unavailable');

  const answer: unknown = await response.json().catch(() => null);
  if (!isRecord(answer) || !Array.isArray(answer.data)) throw new PartnerFailure('answer_unreadable');
  const oldest = Date.now() - UPDATED_AFTER_END_MS;
  return answer.data
    .flatMap(readEvent)
    .filter((event) => Date.parse(event.starts_at) > oldest || Date.parse(event.ends_at ?? '') > oldest)
    .slice(0, MAX_EVENTS);
}
