import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import type { CreateEventCategory } from '@/domain/events/categories/eventCategories';

import type { CreateCanvasMode } from './canvasModes';
import type { CreateExtras } from './createExtras';

export const WORLD_CUP_CREATE_ACTION_IDS = [
  'watch_party',
  'fan_meetup',
  'fan_zone',
  'supporter_gathering',
  'venue_promo',
  'go_live',
  'story_clip',
  'post_update',
] as const;
export type WorldCupCreateActionId = (typeof WORLD_CUP_CREATE_ACTION_IDS)[number];

type CreateMediaType = 'image' | 'video' | 'flyer' | 'gif';

/** The raw input for an event, an update or a clip. A missing text and an empty text both mean "not set". */
export type CreateDraft = CreateExtras & {
  /** Defaults to "event". */
  publishKind?: 'event' | 'pulse_post' | 'pulse_clip';
  canvasMode?: CreateCanvasMode;
  /** The stored event that is being edited. Absent for a new event or a copy. */
  backendEventId?: string;
  /** The managed event that the draft was loaded from. */
  editingLocalEventId?: string;
  /** The draft as it was when the stored event was opened. */
  editedFrom?: CreateDraft;

  /** Identifies the draft until it is published, so that a retry replaces the earlier attempt. */
  clientPublishId: string;

  category?: CreateEventCategory;
  eventSubtype?: string;
  whatAreYouWatching?: string;
  title: string;
  description: string;
  seriesName?: string;
  vibeTags: string[];

  venueName: string;
  neighborhood?: string;
  city: string;
  /** For a known city, this also determines the time zone of the date and times. */
  cityKey?: string;
  /** The stored event's time zone. Used only if the place doesn't determine one. */
  timeZone?: string;
  watchPlaceId?: string;
  /** YYYY-MM-DD. */
  date: string;
  /** HH:mm, 24-hour. */
  startTime: string;
  /** Empty if there is none. An end at or before the start is on the next day. */
  endTime: string;

  /** May be the address of a local file that isn't uploaded yet. */
  mediaUrl: string;
  mediaType: CreateMediaType;
  visibility: EventVisibility;

  matchId?: string;
  teamId?: string;
  worldCupTeamCode?: string;
  countryCode?: string;
  explicitWorldCupContext?: boolean;
  worldCupCreateActionId?: WorldCupCreateActionId;

  publishDestination?: 'scene' | 'highlight' | 'both';
  pulseClipContextType?: 'city_pulse' | 'current_event' | 'nearby_venue' | 'world_cup_match' | 'team_country';
  sceneClipContextMode?: 'place' | 'city_only';
  postUpdateContextType?: 'city_only' | 'place' | 'event' | 'live' | 'team';
  linkedEventId?: string;
  linkedEventEntityId?: string;
  /** Only for an update that the member publishes as one of their professional profiles. */
  profileUpdate?: { entityId: string; eventIds: string[] };
  liveSessionId?: string;
  goLiveVariant?: 'general' | 'world_cup';
};
