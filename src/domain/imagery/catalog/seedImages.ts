import { foldWords } from '@/core/text/fold';
import type { MaybeText } from '@/core/text/maybeText';

import type { ImageSource } from '../imageSource';
import { catalogEntry, type FallbackMediaEntry } from './catalogEntry';
import { fallbackMedia, notificationImages, pulseFallbackImages, venueFallbackImages } from './fallbackMedia';

export const eventSeedImages = {
  usaMexicoWatchParty: notificationImages.thumbnailDefault,
  reggaetonNight: catalogEntry('event-seed-reggaeton-night', 'events/event-reggaeton-club-night'),
  foodPopUp: fallbackMedia.eventFood,
  rooftopSunsetSession: catalogEntry('event-seed-rooftop-sunset', 'events/event-rooftop-sunset-session'),
};

export const venueSeedImages = venueFallbackImages;

export const pulseImages = { ...pulseFallbackImages, brazilWatchParty: fallbackMedia.eventSportsWatchParty };

const { usaMexicoWatchParty, reggaetonNight, foodPopUp, rooftopSunsetSession } = eventSeedImages;
const { bigScreen, fanZonePlaza, nebulaLounge, restaurantLounge, rooftopNight, sportsPub } = venueSeedImages;
const { brazilWatchParty, liveClub, liveRooftop, outdoorFanZone } = pulseImages;

function lookUpIn(...rows: [picture: FallbackMediaEntry, ...keys: string[]][]) {
  const sources = new Map(rows.flatMap(([{ src }, ...keys]) => keys.map((key) => [key, src])));
  return (key: MaybeText): ImageSource | null => sources.get(key ?? '') ?? null;
}

export const resolveBundledClipImage = lookUpIn(
  [brazilWatchParty, 'clip_brazil_fans'],
  [nebulaLounge, 'clip_neon_nights'],
  [usaMexicoWatchParty, 'clip_game7'],
  [reggaetonNight, 'clip_reggaeton'],
);

export const resolveBundledEventImage = lookUpIn(
  [brazilWatchParty, 'event_1', 'pulse_event_brazil_fans'],
  [liveClub, 'event_2'],
  [usaMexicoWatchParty, 'event_3', 'event_5'],
  [reggaetonNight, 'event_4', 'pulse_event_reggaeton', 'pulse_event_baja_beach_fest_2026'],
  [fanZonePlaza, 'event_6', 'event_8'],
  [restaurantLounge, 'event_7'],
  [foodPopUp, 'event_9'],
  [bigScreen, 'event_10', 'event_15'],
  [rooftopSunsetSession, 'event_11', 'pulse_event_riverside'],
  [fallbackMedia.eventGeneric12, 'event_12'],
  [outdoorFanZone, 'event_13', 'pulse_event_streetball'],
  [liveRooftop, 'event_14'],
  [nebulaLounge, 'pulse_event_neon_nights'],
  [sportsPub, 'pulse_event_game7'],
);

const findVenueById = lookUpIn(
  [rooftopNight, 'venue_1', 'venue_5', 'venue_dl_rooftop', 'venue_rooftop_93'],
  [liveClub, 'venue_2'],
  [nebulaLounge, 'venue_3', 'venue_nebula_nyc', 'venue-nebula'],
  [sportsPub, 'venue_4', 'venue_nyc_sports_bar'],
  [fanZonePlaza, 'venue_6', 'venue_8'],
  [restaurantLounge, 'venue_7', 'venue_9'],
  [bigScreen, 'venue_10'],
);

const findVenueByName = lookUpIn(
  [nebulaLounge, 'nebula', 'nebula nyc'],
  [rooftopNight, 'the dl', 'the dl rooftop', 'rooftop 93'],
  [liveClub, 'brooklyn mirage'],
  [sportsPub, 'legends bar', 'legends bar nyc', 'nyc sports bar', 'the football factory'],
  [fanZonePlaza, 'sofi stadium', 'casa amarela', 'world cup fan zone', 'fan zone midtown'],
  [restaurantLounge, 'the wharf miami', 'taco electrico', 'miami heat'],
  [bigScreen, 'o2 arena'],
  [outdoorFanZone, 'riverside park courts'],
);

const findStory = lookUpIn(
  [brazilWatchParty, 'story_1', 'brazil fans', 'story_brazil_goal'],
  [nebulaLounge, 'story_2', 'nebula nyc'],
  [rooftopNight, 'story_3', 'rooftop 93', 'story_4', 'the dl'],
  [liveClub, 'story_5', 'dj solenne'],
  [restaurantLounge, 'story_6', 'miami vibes'],
);

export function resolveBundledVenueImage(venueId: MaybeText, venueName: MaybeText): ImageSource | null {
  return findVenueById(venueId) ?? findVenueByName(foldWords(venueName));
}

export function resolveBundledStoryHero(storyKey: MaybeText, name: MaybeText): ImageSource | null {
  return findStory(storyKey) ?? findStory(foldWords(name));
}

export function resolveHomeBundledImage(item: {
  eventId?: MaybeText;
  venueId?: MaybeText;
  venueName?: MaybeText;
}) {
  return resolveBundledEventImage(item.eventId) ?? resolveBundledVenueImage(item.venueId, item.venueName);
}
