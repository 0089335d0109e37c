import type { FollowSubjectType } from '../followItem';
import type { FollowTarget } from '../followTarget';
import type { DiscoverableProfile } from '../people';
import type { DismissalTarget } from './dismissal';

export type SuggestedUser = DiscoverableProfile & {
  /** In English. Screens translate it with `localizeSuggestedFollowReason`. */
  reason: string;
  score: number;
  isFollowing: boolean;
};

export type SuggestedUserViewerContext = {
  viewerUserId: string | null;
  viewerBackendCityKey: string | null;
  viewerCityName: string | null;
  viewerTeamCodes: ReadonlySet<string>;
  travelModeDiscoveryActive: boolean;
  viewerPersona: string;
  contactsOptedIn: boolean;
  followedUserIds: ReadonlySet<string>;
  blockedUserIds: ReadonlySet<string>;
};

/** If a list lacks variety, suggestions of the missing kinds are added in this order. */
export const SUGGESTION_KINDS = ['user', 'venue', 'team', 'organizer', 'event', 'artist'] as const;
export type SuggestionKind = (typeof SUGGESTION_KINDS)[number];

export type SuggestedFollowItem = {
  /** The kind and the subject's key, joined by a colon. */
  id: string;
  entityKind: SuggestionKind;
  /** Absent for events, because they can't be followed. */
  subjectType?: FollowSubjectType;
  subjectKey: string;
  displayName: string;
  subtitle: string | null;
  avatarUrl: string | null;
  reason: string;
  score: number;
  isVerified?: boolean;
  cityKey?: string | null;
  /** Set if the subject's key is the id of a public entity. */
  publicEntityId?: string;
  eventId?: string;
  startTime?: string;
  isAllDay?: boolean;
};

type SuggestionDetails = Pick<SuggestedFollowItem, 'displayName' | 'reason' | 'score'> &
  Partial<SuggestedFollowItem>;

export function buildSuggestion(
  kind: SuggestionKind,
  subjectKey: string,
  details: SuggestionDetails,
): SuggestedFollowItem {
  return {
    id: `${kind}:${subjectKey}`,
    entityKind: kind,
    ...(kind !== 'event' && { subjectType: kind }),
    subjectKey,
    subtitle: null,
    avatarUrl: null,
    ...details,
  };
}

export function toDismissalTarget({
  subjectType,
  entityKind,
  subjectKey,
}: SuggestedFollowItem): DismissalTarget {
  return { subjectType: subjectType ?? entityKind, subjectKey };
}

export function toFollowTarget(item: SuggestedFollowItem): FollowTarget | null {
  const { subjectType, subjectKey, displayName, avatarUrl, publicEntityId } = item;
  if (!subjectType) return null;
  const canonicalId = subjectType === 'organizer' && !publicEntityId ? subjectKey : null;
  return { subjectType, subjectKey, displayName, avatarUrl, publicEntityId, canonicalId };
}
