export const FOLLOW_SUBJECT_TYPES = [
  'venue',
  'team',
  'user',
  'organizer',
  'artist',
  'event_series',
  'scene',
  'organization',
  'person',
] as const;
export type FollowSubjectType = (typeof FOLLOW_SUBJECT_TYPES)[number];

/** A subject is identified by its type and key. The key is case-sensitive. */
export type FollowSubject = {
  subjectType: FollowSubjectType;
  subjectKey: string;
  displayName: string;
  /** A team that the member chose as theirs, but doesn't follow. */
  isOnlyPicked?: boolean;
};

export type FollowItem = FollowSubject & {
  id: string;
  avatarUrl: string | null;
  createdAt: string;
  /** The username of a followed member, without "@". */
  username?: string | null;
  isVerified?: boolean;
};
