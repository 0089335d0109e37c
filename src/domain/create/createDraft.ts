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

/** The raw input of every create surface. An absent text and an empty one both mean "not set". */
export type CreateDraft = CreateExtras & {
  /** Absent means "event". */
  publishKind?: 'event' | 'pulse_post' | 'pulse_clip';
  canvasMode?: CreateCanvasMode;
  /** The event being edited; none for a new event or a copy. */
  backendEventId?: string;
  /** The managed event that the draft was loaded from. */
  editingLocalEventId?: string;
  /** The draft of a stored event as it was opened, which tells what was edited since. */
  editedFrom?: CreateDraft;

  /** Names the draft from its beginning until it is out, so that a later attempt takes the place of an earlier one. */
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
  /** Also selects the clock that the date and times are read on. */
  cityKey?: string;
  /** Of the stored event. It counts while the place tells no clock of its own. */
  timeZone?: string;
  watchPlaceId?: string;
  /** YYYY-MM-DD. */
  date: string;
  /** HH:mm, 24-hour. */
  startTime: string;
  /** Empty for none. One at or before the start falls on the next day. */
  endTime: string;

  /** A file on this device until it is uploaded. */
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
  /** Of an update that a profile which the member runs tells its followers, with the events that it names. */
  profileUpdate?: { entityId: string; eventIds: string[] };
  liveSessionId?: string;
  goLiveVariant?: 'general' | 'world_cup';
};
