import type { SearchEventEvidence, SearchEventRsvpGate } from './eventEvidence';

export type SearchMatchField =
  | 'event_title'
  | 'venue_exact'
  | 'venue'
  | 'event_at_venue'
  | 'organizer'
  | 'city'
  | 'category'
  | 'tag'
  | 'artist';

type Pictured = { name: string; imageUrl: string | null };
type Located = { address: string | null; lat: number | null; lng: number | null };

export interface EventSearchResult {
  type: 'event';
  eventId: string;
  title: string;
  subtitle: string;
  imageUrl: string;
  startTime: string | null;
  isAllDay?: boolean;
  cityKey?: string;
  evidence?: SearchEventEvidence;
  rsvpGate?: SearchEventRsvpGate;
  matchedField?: SearchMatchField;
}

/** The tags of vibes for a team's fans start with this. */
export const TEAM_VIBE = 'team:';

export interface VibeSearchResult {
  type: 'vibe';
  tag: string;
  label: string;
  eventCount: number;
}

export type GlobalSearchResult =
  | EventSearchResult
  | ({ type: 'venue'; venueId: string; city: string; matchedField?: SearchMatchField } & Pictured &
      Partial<Located>)
  | {
      type: 'city';
      cityKey: string;
      /** The district, unless the result is the whole city. */
      areaKey?: string;
      name: string;
      eventCount: number;
      eventCountKnown?: false;
    }
  | VibeSearchResult
  | ({
      type: 'artist';
      id: string;
      slug: string;
      genres: string[];
      upcomingEventCount: number;
      relatedEventIds: string[];
    } & Pictured)
  | ({ type: 'organizer'; organizerId: string; city: string | null } & Pictured)
  | ({ type: 'scene'; sceneId: string; city: string | null } & Pictured)
  | {
      type: 'curated_list';
      listId: string;
      title: string;
      description: string | null;
      cityKey: string | null;
      itemCount: number;
      coverImageUrl: string | null;
    }
  | ({
      type: 'candidate_place';
      candidateId: string;
      name: string;
      city: string;
      pendingReview: true;
    } & Located)
  | { type: 'mapbox_place'; mapboxId: string; name: string; address: string | null; lat: number; lng: number }
  | { type: 'request_place'; query: string; label: string };
