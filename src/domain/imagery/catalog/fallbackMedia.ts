/*
 * Assigns pictures to the slots that need a fallback, under ids that stay independent of the file
 * names. `fallbackMedia` is built first, because the groups after it reuse its entries instead of
 * making new ones, so a shared picture keeps one id wherever it is used. Nearly all pictures come
 * from the bucket; the monogram and the welcome picture are packaged. The last two lists flatten
 * groups into plain sources for selection by position.
 */
import { PACKAGED_IMAGES } from '@assets/packagedImages';

import { catalogEntry as entry, sourcesOf } from './catalogEntry';

/**
 * The object form makes `catalogEntry` use the packaged image and take the alt text from the id,
 * since there is no picture name to derive it from.
 */
const MONOGRAM = { packaged: PACKAGED_IMAGES.monogram };
/**
 * Names in this file carry no extension, because `catalogEntry` appends `.jpg`. Two entries use
 * this picture under different ids, so a row of `event_images` can replace one and leave the
 * other.
 */
const MARKET = 'events/event-outdoor-market-crowd';
const WATCH_PARTY = 'events/event-brazil-watch-party';
const ROOFTOP = 'events/event-rooftop-nightlife-crowd';

/**
 * The id and the picture name are separate arguments: `fallback-pulse-music` shows
 * `pulse/pulse-dj-club-crowd.jpg`. Changing the picture therefore needs no new id.
 */
const pulse = (id: string, name: string) => entry(id, `pulse/pulse-${name}`, 'card', 'pulse');
const hero = (id: string, picture: string) => entry(id, picture, 'hero', 'home');
/**
 * Without a second argument the id also names the picture: `sports-pub` gives the id
 * `venue-fallback-sports-pub` and the picture `venues/venue-sports-pub`.
 */
const venue = (id: string, name = id) =>
  entry(`venue-fallback-${id}`, `venues/venue-${name}`, 'thumb', 'home');

export const fallbackMedia = {
  pulseSportsOrWatchParty: pulse('fallback-pulse-sports-watch-party', 'sports-bar-crowd'),
  pulseMusic: pulse('fallback-pulse-music', 'dj-club-crowd'),
  pulseNightlife: pulse('fallback-pulse-nightlife', 'live-rooftop'),
  globalEventHero: entry('fallback-global-event-hero', MARKET, 'hero'),
  globalVenueThumb: entry('fallback-global-venue-thumb', 'venues/venue-sports-pub', 'thumb'),
  globalPulseCard: pulse('fallback-global-pulse-card', 'outdoor-fan-zone'),
  globalProfileAvatar: entry('fallback-global-profile-avatar', MONOGRAM, 'avatar', 'profile'),
  globalCreateImage: entry('fallback-global-create-image', WATCH_PARTY, 'card', 'create'),
  globalCityHero: hero('fallback-global-city-hero', ROOFTOP),
  eventSportsWatchParty: hero('fallback-event-sports-watch-party', WATCH_PARTY),
  eventNightlife: hero('fallback-event-nightlife', ROOFTOP),
  eventFood: hero('fallback-event-food', 'events/event-food-popup-crowd'),
  eventGeneric12: hero('fallback-event-generic-12', MARKET),
  eventLiveConcertCrowd: hero('event-live-concert-crowd', 'events/event-live-concert-crowd'),
  eventSportsBarGameDay: hero('event-sports-bar-game-day', 'events/event-sports-bar-game-day'),
};

export const eventFallbackImages = {
  brazilWatchParty: fallbackMedia.eventSportsWatchParty,
  foodPopup: fallbackMedia.eventFood,
  generic12: fallbackMedia.eventGeneric12,
  liveConcertCrowd: fallbackMedia.eventLiveConcertCrowd,
  nightlife: fallbackMedia.eventNightlife,
  sportsBarGameDay: fallbackMedia.eventSportsBarGameDay,
  usaMexico: fallbackMedia.globalEventHero,
};

export const venueFallbackImages = {
  bigScreen: venue('big-screen', 'big-screen-interior'),
  fanZonePlaza: venue('fan-zone-plaza'),
  nebulaLounge: venue('nebula-lounge'),
  restaurantLounge: venue('restaurant-lounge'),
  rooftopNight: venue('rooftop-night'),
  sportsPub: venue('sports-pub'),
  speakeasyBar: venue('speakeasy-bar'),
};

export const pulseFallbackImages = {
  djClubCrowd: fallbackMedia.pulseMusic,
  liveClub: pulse('pulse-fallback-live-club', 'live-club'),
  liveRooftop: fallbackMedia.pulseNightlife,
  nightclubDjCrowd: pulse('pulse-nightclub-dj-crowd', 'nightclub-dj-crowd'),
  outdoorFanZone: fallbackMedia.globalPulseCard,
  sportsBarCrowd: fallbackMedia.pulseSportsOrWatchParty,
};

const FESTIVAL_CROWD = 'onboarding/onboarding-festival-crowd';
const SPORTS_BAR = 'events/event-usa-mexico-sports-bar';
/**
 * `as const` makes this a tuple, which TypeScript requires for spreading it into the fixed
 * parameters `feature` and `category`.
 */
const NOTIFICATION = ['notifications', 'notification'] as const;

export const notificationImages = {
  thumbnailDefault: entry('notification-thumbnail-default', SPORTS_BAR, 'thumb', ...NOTIFICATION),
  avatarDefault: entry('notification-avatar-default', MONOGRAM, 'avatar', ...NOTIFICATION),
  emptyState: entry('notification-empty-state', FESTIVAL_CROWD, 'empty-state', ...NOTIFICATION),
};

const BACKDROP = ['background', 'onboarding'] as const;

export const onboardingImages = {
  welcomeBackground: entry('onboarding-welcome', { packaged: PACKAGED_IMAGES.welcomeCrowd }, ...BACKDROP),
  crowdEnergy: entry('onboarding-crowd-energy', 'onboarding/onboarding-fan-zone-energy', ...BACKDROP),
  festivalCrowd: entry('onboarding-festival-crowd', FESTIVAL_CROWD, ...BACKDROP),
};

export const createImages = {
  coverDefault: fallbackMedia.globalCreateImage,
  venueDefault: fallbackMedia.globalVenueThumb,
};

export const ogImages = {
  preview: entry('og-oravine-preview', 'og/og-oravine-preview', 'hero', 'onboarding'),
};

/**
 * The order of keys in the groups becomes the order here, and the lists hold the `src` values as
 * they were on import.
 */
export const venueFallbackSources = sourcesOf(venueFallbackImages);
export const pulseFallbackSources = sourcesOf(pulseFallbackImages);
