import { t } from '@i18n/i18n';

import { foldWords } from '@/core/text/fold';
import { unique } from '@/core/values/lists';
import { readArray, readStringList } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { asJsonObject, parseOptionalString } from '@/domain/events/rowValues';
import { eventMatchesOrganizerFollow } from '@/domain/events/sources/organizerFollows';
import { getWorldCupTeamByCode } from '@/domain/worldCup/tournament/teams';

import type { FollowSubject, FollowSubjectType } from './followItem';

type Matcher = (event: DiscoveryEvent, follow: FollowSubject) => boolean;

const ARTIST_TAG = /^artist:(.*)$/is;
const LONGEST_TEAM_CODE = 3;
/** If an event matches several subjects that the member follows, the first of these types is shown as its source. */
const ATTRIBUTION_ORDER: readonly FollowSubjectType[] = [
  'artist',
  'organizer',
  'team',
  'venue',
  'scene',
  'user',
];

export function extractExplicitEventArtistNames({ tags, sourcePayload }: DiscoveryEvent): string[] {
  const attractions = asJsonObject(asJsonObject(sourcePayload?.ticketmasterEvent)?._embedded)?.attractions;
  return unique(
    readStringList([
      ...tags.map((tag) => ARTIST_TAG.exec(tag)?.[1]),
      ...readArray(sourcePayload?.artist_names),
      ...readArray(sourcePayload?.lineup),
      ...readArray(attractions).map((attraction) => asJsonObject(attraction)?.name),
    ]),
  );
}

export function eventMatchesArtistFollow(event: DiscoveryEvent, follow: FollowSubject): boolean {
  if (follow.subjectType !== 'artist') return false;
  if (readStringList(event.creditedArtistIds).includes(follow.subjectKey.trim())) return true;

  const name = foldWords(follow.displayName);
  return name !== '' && extractExplicitEventArtistNames(event).some((artist) => foldWords(artist) === name);
}

const matchesPlace: Matcher = ({ venue, watchPlaceId, sceneIds = [] }, { subjectKey }) =>
  subjectKey !== '' && [venue.id, watchPlaceId, ...sceneIds].includes(subjectKey);

const matchesCreator: Matcher = (event, { subjectKey }) =>
  parseOptionalString(event.sourcePayload?.created_by) === subjectKey;

const matchesTeam: Matcher = ({ title, description = '', venue, tags }, { subjectKey, displayName }) => {
  const team = getWorldCupTeamByCode(subjectKey);
  const key = subjectKey.toLowerCase();
  const text = [title, description, venue.name, ...tags].join(' ').toLowerCase();
  // A short code such as "ca" is part of too many words, so it counts only as a whole tag.
  const mentions = [
    (team?.label ?? displayName).trim().toLowerCase(),
    team?.flagEmoji,
    key.length > LONGEST_TEAM_CODE && key,
  ];

  return (
    mentions.some((mention) => mention && text.includes(mention)) ||
    tags.some((tag) => tag.toLowerCase() === key)
  );
};

const MATCHERS: Partial<Record<FollowSubjectType, Matcher>> = {
  artist: eventMatchesArtistFollow,
  organizer: eventMatchesOrganizerFollow,
  team: matchesTeam,
  venue: matchesPlace,
  scene: matchesPlace,
  user: matchesCreator,
  person: matchesCreator,
};

export function eventMatchesFollow(event: DiscoveryEvent, follow: FollowSubject): boolean {
  return MATCHERS[follow.subjectType]?.(event, follow) ?? false;
}

export function findMatchingFollow<Follow extends FollowSubject>(
  event: DiscoveryEvent,
  follows: readonly Follow[],
): Follow | undefined {
  for (const subjectType of ATTRIBUTION_ORDER) {
    const match = follows.find(
      (follow) => follow.subjectType === subjectType && eventMatchesFollow(event, follow),
    );
    if (match) return match;
  }
  return undefined;
}

export function listMatchingFollowTypes(
  event: DiscoveryEvent,
  follows: readonly FollowSubject[],
): FollowSubjectType[] {
  return unique(
    follows.filter((follow) => eventMatchesFollow(event, follow)).map(({ subjectType }) => subjectType),
  );
}

export function partitionEventsByFollows(
  events: readonly DiscoveryEvent[],
  follows: readonly FollowSubject[],
) {
  const followedEvents = events.filter((event) =>
    follows.some((follow) => eventMatchesFollow(event, follow)),
  );
  const followedIds = new Set(followedEvents.map((event) => event.id));
  return { followedEvents, fallbackEvents: events.filter((event) => !followedIds.has(event.id)) };
}

export function resolveFollowingSourceType(
  follow: FollowSubject | undefined,
): 'artist' | 'organizer' | 'team' | 'venue' {
  const type = follow?.subjectType;
  return type === 'artist' || type === 'organizer' || type === 'team' ? type : 'venue';
}

export function buildFollowingContextLine(follow: FollowSubject | undefined): string | undefined {
  if (follow?.isOnlyPicked) return t('following.reasons.yourTeam');
  return follow && t('following.contextFromFollow', { name: follow.displayName });
}
