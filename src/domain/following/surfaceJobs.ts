/*
 * Records what each live or following screen is for and which texts it shows when it is empty. The
 * table is the single source: the type of valid ids is derived from it, and the two lookups read
 * from it. Callers get translation keys, not finished texts, and translate them on their own.
 */
import type { TranslationKey } from '@i18n/translationKey';

type SurfaceJob = {
  /**
   * Must be unique, since the lookup returns the first entry that has it.
   */
  id: string;
  /** The content of the screen. */
  job: string;
  /** The rule that decides which items the screen shows. */
  authority: string;
  /** The meaning of an empty screen. */
  productNotes: string;
  /**
   * Typed as a translation key, so a misspelled key in the table is a compile error.
   */
  titleKey: TranslationKey;
  bodyKey: TranslationKey;
};

/** Several screens use the words "live" or "following". Each has its own purpose and its own text for an empty list. */
export const SURFACE_JOBS = [
  {
    id: 'map_live',
    job: 'Places and events that are live now, as pins near the viewer.',
    authority: 'isLiveSceneMapPin',
    productNotes: 'No live pin is in view. A map that failed to load is an error, with its own copy.',
    titleKey: 'home.map.liveEmpty',
    bodyKey: 'home.map.liveEmptyHint',
  },
  {
    id: 'pulse_live',
    job: "The city's cards that are live or on now, ranked.",
    authority: 'matchesPulseLiveNowFilter',
    productNotes: 'The ranking holds no live card. Going live is offered from Create, not here.',
    titleKey: 'pulse.emptyFeed.title',
    bodyKey: 'pulse.emptyFeed.liveBody',
  },
  {
    id: 'following_live',
    job: 'What followed people and entities are doing live.',
    authority: 'filterFollowingItemsByTab',
    productNotes: "Nobody followed is live. The city's live events never stand in.",
    titleKey: 'following.quickEmptyNowTitle',
    bodyKey: 'following.quickEmptyNowBody',
  },
  {
    id: 'scenes_live',
    job: 'Clips and stories that are live now.',
    authority: 'isSceneFeedStoryLive',
    productNotes: 'No scene is live. The test is not loosened to fill the list.',
    titleKey: 'sceneFeed.empty.live.title',
    bodyKey: 'sceneFeed.empty.live.body',
  },
  {
    id: 'home_following',
    job: 'The events and activity of followed sources in the current city.',
    authority: 'useFollowing',
    productNotes: 'Those followed have nothing on. A failed read is an error, with its own copy.',
    titleKey: 'following.noFollowEventsTitle',
    bodyKey: 'following.noFollowEventsBody',
  },
  {
    id: 'pulse_following',
    job: "Pulse's ranked cards from followed people.",
    authority: 'buildPulseTabViewModel',
    productNotes: 'Those followed have no ranked card.',
    titleKey: 'pulse.tabs.following.emptyTitle',
    bodyKey: 'pulse.tabs.following.emptyBody',
  },
] as const satisfies SurfaceJob[];

/**
 * The table is declared with "as const", so its ids stay literal types. An unknown id in a call is
 * then rejected by the compiler, and a new entry extends this type without further work.
 */
type SurfaceJobId = (typeof SURFACE_JOBS)[number]['id'];

export function getSurfaceJob(id: SurfaceJobId) {
  const job = SURFACE_JOBS.find((candidate) => candidate.id === id);
  // The find call may return undefined as far as the compiler knows. Typed callers can't get here;
  // an id that was cast from a plain string can, and fails at once with its name in the message.
  if (!job) throw new Error(`unknown_surface_job:${id}`);
  return job;
}

/**
 * Passes on only the two text keys, so callers don't depend on the descriptive fields. For
 * "home_following" these are the title and body under "following.noFollowEvents". An unknown id
 * throws, as in getSurfaceJob.
 */
export function getSurfaceJobEmptyHint(id: SurfaceJobId) {
  const { titleKey, bodyKey } = getSurfaceJob(id);
  return { titleKey, bodyKey };
}
