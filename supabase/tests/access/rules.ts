export const ACTORS = ['guest', 'stranger', 'blocked', 'owner'] as const;
export type Actor = (typeof ACTORS)[number];

export const WRITES = ['insert', 'update', 'delete'] as const;
export type Write = (typeof WRITES)[number];

/** Who gets an answer while the owner's profile and events are public, and who once they are private. */
export interface Audience {
  whenPublic: Actor[];
  whenPrivate: Actor[];
}

/** Nobody but the owner ever writes the owner's rows. */
export type TableRule = [readers: Audience, ...ownerWrites: Write[]];

const always = (...actors: Actor[]): Audience => ({ whenPublic: actors, whenPrivate: actors });
const whilePublic = (...actors: Actor[]): Audience => ({ whenPublic: actors, whenPrivate: ['owner'] });

export const NOBODY = always();
export const OWNER = always('owner');
export const MEMBERS = always('stranger', 'blocked', 'owner');
export const EVERYONE = always(...ACTORS);
export const UNBLOCKED = always('guest', 'stranger', 'owner');

export const WITH_EVENT = whilePublic(...ACTORS);
export const MEMBERS_WITH_EVENT = whilePublic('stranger', 'blocked', 'owner');
export const SHARED = whilePublic('guest', 'stranger', 'owner');
export const SHARED_WITH_MEMBERS = whilePublic('stranger', 'owner');

/** Feeds, maps and search hold nothing private, not even for its owner. */
export const LISTED: Audience = { whenPublic: [...ACTORS], whenPrivate: [] };
export const FOUND_BY_OTHERS: Audience = { whenPublic: ['stranger'], whenPrivate: [] };
