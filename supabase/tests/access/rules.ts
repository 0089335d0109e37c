export const ACTORS = ['guest', 'stranger', 'blocked', 'owner'] as const;
export type Actor = (typeof ACTORS)[number];

export const WRITES = ['insert', 'update', 'delete'] as const;
export type Write = (typeof WRITES)[number];

/** The actors who get an answer, depending on what the owner has made private. */
export interface Audience {
  whenPublic: Actor[];
  whenProfileIsPrivate: Actor[];
  /** Other members lose their access, even if they were active at the event before. */
  whenEventsTurnPrivate: Actor[];
  whenBothArePrivate: Actor[];
}

/**
 * The actors who may read a table, and the writes that the owner may make to their own rows. Nobody else may write
 * these rows.
 */
export type TableRule = [readers: Audience, ...ownerWrites: Write[]];

/** Visible to `actors` until the owner makes one of `secrets` private, and after that only to `remaining`. */
export function until(
  secrets: ('profile' | 'events')[],
  actors: readonly Actor[],
  remaining: Actor[] = ['owner'],
): Audience {
  const open = [...actors];
  return {
    whenPublic: open,
    whenProfileIsPrivate: secrets.includes('profile') ? remaining : open,
    whenEventsTurnPrivate: secrets.includes('events') ? remaining : open,
    whenBothArePrivate: secrets.length > 0 ? remaining : open,
  };
}

export const NOBODY = until([], []);
export const OWNER = until([], ['owner']);
export const MEMBERS = until([], ['stranger', 'blocked', 'owner']);
export const EVERYONE = until([], ACTORS);
export const UNBLOCKED = until([], ['guest', 'stranger', 'owner']);
export const OTHERS = until([], ['stranger']);

export const WITH_EVENT = until(['events'], ACTORS);
export const MEMBERS_WITH_EVENT = until(['events'], ['stranger', 'blocked', 'owner']);

/** Also hidden from blocked members. */
export const SHARED_WITH_EVENT = until(['events'], ['guest', 'stranger', 'owner']);
export const SHARED_WITH_EVENT_MEMBERS = until(['events'], ['stranger', 'owner']);
export const SHARED_WITH_PROFILE = until(['profile'], ['guest', 'stranger', 'owner']);
export const SHARED_WITH_PROFILE_MEMBERS = until(['profile'], ['stranger', 'owner']);
/** A member's activity at an event. */
export const EVENT_ACTIVITY = until(['profile', 'events'], ['guest', 'stranger', 'owner']);
export const EVENT_ACTIVITY_FOR_MEMBERS = until(['profile', 'events'], ['stranger', 'owner']);

/** Feeds, maps and search never show anything private, not even to its owner. */
export const LISTED = until(['events'], ACTORS, []);
export const FOUND_BY_OTHERS = until(['profile'], ['stranger'], []);
