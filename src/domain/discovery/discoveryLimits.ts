// How many items each discovery screen requests. These limits are in one file so that they stay consistent.

export const DISCOVERY_EVENTS_LIMIT_EVENTS_TAB = 250;
export const DISCOVERY_EVENTS_LIMIT_FOLLOWING = 80;
export const DISCOVERY_EVENTS_LIMIT_PULSE = 120;
export const DISCOVERY_FOLLOWING_ACTIVITY_LIMIT = 10;
export const DISCOVERY_COMPACT_PICKER_LIMIT = 25;
/** The highest number of rows that the city feed procedure returns in one call. */
export const GET_EVENTS_FOR_CITY_SERVER_MAX_LIMIT = 100;

export const DISCOVERY_MAP_GLOBAL_EVENTS_LIMIT = 250;
export const DISCOVERY_MAP_GLOBAL_SPOTS_PER_CITY_RANK = 25;
export const DISCOVERY_MAP_GLOBAL_SPOTS_MAX = 1200;
export const DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT = 90;
export const DISCOVERY_SPOTS_RANK_FETCH_LIMIT = 250;
export const DISCOVERY_VERIFIED_VENUE_BBOX_PAGE_SIZE = 200;
export const DISCOVERY_VERIFIED_VENUE_BBOX_MAX_PAGES = 5;
export const MAP_INITIAL_RENDER_PIN_LIMIT = 70;
export const MAP_VIEWPORT_EXPANDED_PIN_LIMIT = 130;
export const LAUNCH_RANKED_VIEW_CITY_RANK_CEILING = 250;

export const DISCOVERY_WORLD_CUP_HUB_EVENTS_FETCH_LIMIT = 20;
export const DISCOVERY_WORLD_CUP_HUB_PLACES_FETCH_LIMIT = 40;
