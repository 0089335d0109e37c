export const ACTORS = ['guest', 'stranger', 'blocked', 'owner'] as const;
export type Actor = (typeof ACTORS)[number];

export const WRITES = ['insert', 'update', 'delete'] as const;
export type Write = (typeof WRITES)[number];

/** Who gets an answer, by what the owner keeps private. */
export interface Audience {
  whenPublic: Actor[];
  whenProfileIsPrivate: Actor[];
  /** After every other member has left traces there. */
  whenEventsTurnPrivate: Actor[];
  whenBothArePrivate: Actor[];
}

/** Nobody but the owner ever writes the owner's rows. */
export type TableRule = [readers: Audience, ...ownerWrites: Write[]];

/** Open to `actors` until the owner makes one of `secrets` private, and from then on to `remaining`. */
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

/** What a block hides too. */
export const SHARED_WITH_EVENT = until(['events'], ['guest', 'stranger', 'owner']);
export const SHARED_WITH_EVENT_MEMBERS = until(['events'], ['stranger', 'owner']);
export const SHARED_WITH_PROFILE = until(['profile'], ['guest', 'stranger', 'owner']);
export const SHARED_WITH_PROFILE_MEMBERS = until(['profile'], ['stranger', 'owner']);
/** What a member does at an event. */
export const DEED = until(['profile', 'events'], ['guest', 'stranger', 'owner']);
export const DEED_FOR_MEMBERS = until(['profile', 'events'], ['stranger', 'owner']);

/** Feeds, maps and search hold nothing private, not even for its owner. */
export const LISTED = until(['events'], ACTORS, []);
export const FOUND_BY_OTHERS = until(['profile'], ['stranger'], []);
