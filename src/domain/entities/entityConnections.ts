import type { PublicEntity, PublicEntityType } from './publicEntity';

/**
 * The entities that are credited for the same events as another entity. `organizers` also contains promoters. `scenes`
 * contains a team's scenes, which need no common events.
 */
export type EntityConnections = Record<
  'artists' | 'venues' | 'organizers' | 'curators' | 'scenes',
  PublicEntity[]
>;

export type ConnectionRole = 'artist' | 'venue' | 'organizer' | 'promoter' | 'curator';

const CONNECTION_ROLES: Record<PublicEntityType, readonly ConnectionRole[]> = {
  artist: ['venue', 'organizer', 'promoter'],
  venue: ['artist', 'organizer', 'promoter'],
  organizer: ['artist', 'venue'],
  promoter: ['artist', 'venue'],
  organization: ['artist', 'venue', 'organizer', 'promoter'],
  person: ['artist', 'venue', 'organizer', 'promoter'],
  scene: ['artist', 'venue', 'organizer', 'promoter', 'curator'],
  team: ['venue', 'organizer', 'promoter'],
  event_series: [],
};

export function connectionRolesForEntityType(
  entityType: PublicEntityType | undefined,
): readonly ConnectionRole[] {
  return entityType ? CONNECTION_ROLES[entityType] : [];
}

export function emptyConnections(): EntityConnections {
  return { artists: [], venues: [], organizers: [], curators: [], scenes: [] };
}
