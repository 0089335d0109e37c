import { isFiniteNumber, isRecord, readArray, readNumber, readOneOf, readString } from '@/core/values/read';

const ATTRIBUTIONS = ['organizer', 'event_entities', 'both'] as const;

type RsvpCounts = Record<string, number>;

/** Null means that a figure isn't available. */
export type EntityAnalytics = {
  profileViews: number;
  followerCount: number;
  newFollowers: number | null;
  /** All events of the period. The figures per event cover at most 100 of them. */
  eventCount: number | null;
  eventViews: number | null;
  saves: number | null;
  rsvpCounts: RsvpCounts;
  ticketClicks: number;
  promoterUpdatesPublished: number;
  promoterUpdateViews: number;
};

export type EntityEventAnalytics = {
  eventId: string;
  title: string;
  startsAt: string | null;
  endsAt: string | null;
  /** False if the event was cancelled or postponed. */
  takesPlace: boolean;
  /** Whether the entity runs the event, is credited on it, or both. */
  attribution: (typeof ATTRIBUTIONS)[number];
  views: number;
  saves: number;
  rsvpCounts: RsvpCounts;
  ticketClicks: number;
};

function readRsvpCounts(value: unknown): RsvpCounts {
  if (!isRecord(value)) return {};
  return Object.fromEntries(
    Object.entries(value).filter((entry): entry is [string, number] => isFiniteNumber(entry[1])),
  );
}

export function mapEntityAnalytics(value: unknown): EntityAnalytics | null {
  if (!isRecord(value)) return null;
  return {
    profileViews: readNumber(value.profile_views) ?? 0,
    followerCount: readNumber(value.follower_count) ?? 0,
    newFollowers: readNumber(value.new_followers),
    eventCount: readNumber(value.event_count),
    eventViews: readNumber(value.event_views),
    saves: readNumber(value.saves),
    rsvpCounts: readRsvpCounts(value.rsvp_counts),
    ticketClicks: readNumber(value.ticket_clicks) ?? 0,
    promoterUpdatesPublished: readNumber(value.promoter_updates_published) ?? 0,
    promoterUpdateViews: readNumber(value.promoter_update_views) ?? 0,
  };
}

export function mapEntityEventAnalytics(value: unknown): EntityEventAnalytics[] {
  return readArray(value).flatMap((row): EntityEventAnalytics[] => {
    const eventId = isRecord(row) && readString(row.event_id);
    if (!eventId) return [];
    return [
      {
        eventId,
        title: readString(row.title)?.trim() ?? '',
        startsAt: readString(row.starts_at),
        endsAt: readString(row.ends_at),
        takesPlace: row.takes_place !== false,
        attribution: readOneOf(row.attribution, ATTRIBUTIONS) ?? 'organizer',
        views: readNumber(row.views) ?? 0,
        saves: readNumber(row.saves) ?? 0,
        rsvpCounts: readRsvpCounts(row.rsvp_counts),
        ticketClicks: readNumber(row.ticket_clicks) ?? 0,
      },
    ];
  });
}

/** The rates can be higher than 1, because members can send an RSVP without opening the event. */
export function computeAnalyticsConversion({
  views,
  goingRsvps,
  ticketClicks,
}: {
  views: number | null;
  goingRsvps: number;
  ticketClicks: number;
}): { viewToRsvp: number | null; viewToTicketClick: number | null } {
  if (views === null || views <= 0) return { viewToRsvp: null, viewToTicketClick: null };
  return { viewToRsvp: goingRsvps / views, viewToTicketClick: ticketClicks / views };
}
